namespace DEZidaz.Store;

/// <summary>An item and what shows it: its model and its picture. What can't be had is left out.</summary>
public class PreviewItemData(int inItemID)
{
    private readonly ItemTemplateResData mTemplateData = new();
    private readonly ItemTextureResData mTextureData = new();

    /// <summary>None if there is no such item.</summary>
    public ItemData? pItemData { get; private set; }

    public Transform? p3DTemplate => mTemplateData._Template;

    public Texture? pTexture => mTextureData._Texture;

    /// <summary>The callback comes once, at once if all is at hand.</summary>
    public void Load(Action inCallback)
    {
        if (ItemStoreDataLoader.GetItem(inItemID) is { } known) Begin(known);
        else ItemData.Load(inItemID, (_, item, _) => Begin(item), null);

        void Begin(ItemData? item)
        {
            pItemData = item;
            var left = 3;
            if (item?.AssetName is { Length: > 0 } model) Fetch(mTemplateData, model);
            else CountDown(null);
            if (item?.Texture is [{ TextureName: { Length: > 0 } picture }, ..]) Fetch(mTextureData, picture);
            else CountDown(null);
            CountDown(null);

            void Fetch(ItemResNameData part, string path)
            {
                part.Init(CountDown, path);
                if (part._ResBundleName.Length > 0) part.LoadData();
                else CountDown(part);
            }

            void CountDown(ItemResNameData? part)
            {
                if (--left == 0) inCallback();
            }
        }
    }
}
