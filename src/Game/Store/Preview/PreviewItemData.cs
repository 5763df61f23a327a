namespace DEZidaz.Store;

/// <summary>Item in a preview: its definition, model and picture, each loaded only once, however many callers need it.</summary>
public class PreviewItemData
{
    private readonly int mItemID;
    private readonly Part<ItemData> mItem;
    private readonly Part<Transform> mTemplate;
    private readonly Part<Texture> mTexture;

    public PreviewItemData(int inItemID)
    {
        mItemID = inItemID;
        mItem = new Part<ItemData>(Find);
        mTemplate = new Part<Transform>(done =>
            LoadItemData(
                (item, success) =>
                {
                    var data = new ItemTemplateResData();
                    // A 2D item has only a picture.
                    if (success && item!.pItemData!.GetAttribute("2D", false))
                        done(null, true);
                    else if (success)
                        Fetch(data, item!.pItemData!.AssetName, () => done(data._Template, true));
                    else
                        done(null, false);
                }
            )
        );
        mTexture = new Part<Texture>(done =>
            LoadItemData(
                (item, success) =>
                {
                    var data = new ItemTextureResData();
                    if (success)
                        Fetch(data, item!.pItemData!.Texture?.FirstOrDefault()?.TextureName, () =>
                            done(data._Texture, true)
                        );
                    else
                        done(null, false);
                }
            )
        );
    }

    public PreviewItemData(ItemData inItem)
        : this(inItem.ItemID) => mItem.Take(inItem);

    /// <param name="item">Null if there is no such item.</param>
    public delegate void PreviewItemDataEventHandler(PreviewItemData? item, bool success);

    public delegate void Item3DResLoadedEventHandler(Transform? template, bool success);

    public delegate void ItemTextureResLoadedEventHandler(Texture? texture, bool success);

    public int pItemID => mItemID;

    public ItemData? pItemData => mItem.Value;

    /// <summary>Null until the model is loaded, and for an item without one.</summary>
    public Transform? p3DTemplate => mTemplate.Value;

    /// <summary>Null until the picture is loaded, and for an item without one.</summary>
    public Texture? pTexture => mTexture.Value;

    /// <summary>Worst status of all parts.</summary>
    public ResourceLoadEvent pLoadStatus => Worst(mItem.Status, mTemplate.Status, mTexture.Status);

    public void LoadItemData(PreviewItemDataEventHandler? inCallback) =>
        mItem.Ask((_, success) => inCallback?.Invoke(success ? this : null, success));

    public void Load3DTemplate(Item3DResLoadedEventHandler? inCallback) =>
        mTemplate.Ask((template, success) => inCallback?.Invoke(template, success));

    public void LoadTexture(ItemTextureResLoadedEventHandler? inCallback) =>
        mTexture.Ask((texture, success) => inCallback?.Invoke(texture, success));

    /// <summary>Loads everything, and calls back once.</summary>
    public void Load(PreviewItemDataEventHandler? inCallback)
    {
        LoadTexture(null);
        Load3DTemplate(
            (_, _) => LoadTexture((_, _) => inCallback?.Invoke(this, pLoadStatus == ResourceLoadEvent.COMPLETE))
        );
    }

    /// <summary>Returns the worst status of all parts; NONE if there are none.</summary>
    internal static ResourceLoadEvent Worst(params ResourceLoadEvent[] parts)
    {
        foreach (
            var status in (ReadOnlySpan<ResourceLoadEvent>)
                [ResourceLoadEvent.ERROR, ResourceLoadEvent.PROGRESS, ResourceLoadEvent.NONE]
        )
            if (parts.Contains(status))
                return status;
        return parts.Length > 0 ? ResourceLoadEvent.COMPLETE : ResourceLoadEvent.NONE;
    }

    private static void Fetch(ItemResNameData part, string? path, Action done)
    {
        part.Init(_ => done(), path);
        if (part._ResBundleName.Length > 0)
            part.LoadData();
        else
            done();
    }

    private void Find(Action<ItemData?, bool> done)
    {
        if (ItemStoreDataLoader.GetItem(mItemID) is { } known)
            done(known, true);
        else
            ItemData.Load(mItemID, (_, item, _) => done(item, item != null), null);
    }

    /// <summary>Part of an item that is loaded on demand. Callers that ask while it is loading share the result.</summary>
    private sealed class Part<T>(Action<Action<T?, bool>> load)
        where T : class
    {
        private Action<T?, bool>? mWaiting;

        public ResourceLoadEvent Status { get; private set; }

        public T? Value { get; private set; }

        public void Take(T value)
        {
            Value = value;
            Status = ResourceLoadEvent.COMPLETE;
        }

        public void Ask(Action<T?, bool> callback)
        {
            mWaiting += callback;
            if (Status == ResourceLoadEvent.PROGRESS)
                return;
            if (Status != ResourceLoadEvent.NONE)
            {
                Tell();
                return;
            }
            Status = ResourceLoadEvent.PROGRESS;
            load(
                (value, success) =>
                {
                    Value = value;
                    Status = success ? ResourceLoadEvent.COMPLETE : ResourceLoadEvent.ERROR;
                    Tell();
                }
            );
        }

        private void Tell()
        {
            var all = mWaiting;
            mWaiting = null;
            all?.Invoke(Value, Status == ResourceLoadEvent.COMPLETE);
        }
    }
}
