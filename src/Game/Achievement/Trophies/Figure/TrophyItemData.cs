/*
 * Loads a trophy's model and picture, and answers the callback once with the outcome. LoadResource
 * requests the model's bundle on top of what the base class loads, and OnBundleReady offers each
 * arriving bundle to both. When both parts are loaded, OnAllDownloaded builds the figure and
 * answers; mHasAnswered blocks every later answer.
 */
namespace DEZidaz;

/// <summary>Callback that receives a trophy, and whether its model could be loaded.</summary>
public delegate void TrophyItemDataLoadedEventHandler(bool inSuccess, TrophyItemData inData);

/// <summary>Loads a trophy's model and puts it into an animated figure.</summary>
public sealed class TrophyItemData : BundleItemData
{
    private const string Figure = "PfTrophyFigure";

    private readonly TrophyItemDataLoadedEventHandler mCallBack;
    private bool mHasAnswered;

    public TrophyItemData(ItemData item, TrophyItemDataLoadedEventHandler callback)
        : base(item.Texture is [{ TextureName: { Length: > 0 } picture }, ..] ? picture : "", "")
    {
        _Item = item;
        mCallBack = callback;
        _ItemPrefabData.Init(item.AssetName);
    }

    public ItemPrefabResData _ItemPrefabData { get; } = new();

    public ItemData _Item { get; }

    /// <summary>Animated trophy; null until it is loaded.</summary>
    public SceneObject? pItemGeometry { get; private set; }

    public override void LoadResource()
    {
        base.LoadResource();
        _ItemPrefabData.LoadBundle(this);
        // Without a bundle name there is no model to wait for, so the callback hears of the
        // failure at once.
        if (_ItemPrefabData._ResBundleName.Length == 0)
            Answer(false);
    }

    public override void OnBundleReady(string inURL, Archive? inBundle)
    {
        _ItemPrefabData.OnBundleReady(inURL, inBundle);
        base.OnBundleReady(inURL, inBundle);
        if (_ItemPrefabData.IsDataLoaded() && _ItemTextureData.IsDataLoaded())
            OnAllDownloaded();
    }

    public override void OnAllDownloaded()
    {
        // A repeated call must not build a second figure.
        if (mHasAnswered || !_ItemPrefabData.IsDataLoaded())
            return;
        if (_ItemPrefabData._Prefab.OrNull() is { } model)
        {
            pItemGeometry = Library.Load<Template>(Figure)!.Copy();
            pItemGeometry.Name = _Item.ItemName ?? "";
            // The model hangs below the figure's root, so that it moves with the figure; its own
            // position and scale are dropped, but its rotation stays.
            var body = model.Copy(pItemGeometry.FindChild("Body/MainRoot"));
            body.Transform.LocalPosition = Vector3.Zero;
            body.Transform.LocalScale = Vector3.One;
        }
        Answer(pItemGeometry != null);
    }

    private void Answer(bool success)
    {
        if (mHasAnswered)
            return;
        mHasAnswered = true;
        mCallBack(success, this);
    }
}
