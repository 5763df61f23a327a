namespace DEZidaz.Store;

/// <summary>Page of a preview: an item as a model or a picture, or clothes that are tried on together.</summary>
/// <param name="inPanel">Panel that shows the page.</param>
/// <param name="inParentItemID">Selected item; the same for all pages of a preview.</param>
/// <param name="inCallback">Called when the page is ready to be shown, or has failed to load.</param>
public class StorePreviewPage(
    UIStorePreview inPanel,
    int inParentItemID,
    PreviewItemData inItem,
    StorePreviewPage.StorePageLoadedEventHandler inCallback
)
{
    private const string FlatSize = "270,270";

    private bool mActive;

    public delegate void StorePageLoadedEventHandler(StorePreviewPage page, bool success);

    public int pParentItemID => inParentItemID;

    public PreviewItemDataList pPreviewItemList { get; } = new(inParentItemID) { pList = { inItem } };

    /// <summary>Model on the panel's marker; inactive while another page is shown.</summary>
    public SceneObject? pCurrent3DObject { get; private set; }

    /// <summary>Number of these items in a bundle.</summary>
    public int pCount { get; private set; } = 1;

    /// <summary>Null until it is loaded.</summary>
    public ItemData? pCurrentItemData =>
        pPreviewItemList.pList[0] is { pLoadStatus: ResourceLoadEvent.COMPLETE } first ? first.pItemData : null;

    public void AddItem(PreviewItemData inOther) => pPreviewItemList.AddItem(inOther);

    public bool HasItem(int inItemID) => pPreviewItemList.HasItem(inItemID);

    public void IncrementCount() => pCount++;

    public void ShowItem()
    {
        mActive = true;
        pPreviewItemList.LoadResList(
            (_, _, success) =>
            {
                if (!mActive || inPanel == null)
                    return;
                if (success)
                    OnAllLoaded();
                else
                    inCallback(this, false);
            }
        );
    }

    /// <summary>Hides the page, and ignores what is still loading for it.</summary>
    public void StopLoading()
    {
        mActive = false;
        if (pCurrent3DObject != null)
            pCurrent3DObject.Active = false;
    }

    public void Clear()
    {
        StopLoading();
        StageObject.Destroy(pCurrent3DObject);
    }

    private void OnAllLoaded()
    {
        var item = pCurrentItemData!;
        if (inPanel.GetPreviewCategory(item) == StorePreviewCategory.Normal3D)
        {
            var isFlat = item.GetAttribute("2D", false);
            inPanel.Show2DViewer(false);
            if (isFlat)
                Set2DItem(item.GetAttribute("Preview", item.IconName ?? ""), item.GetAttribute("2D Size", FlatSize));
            else
                Instantiate();
        }
        inCallback(this, true);
    }

    // The viewer becomes visible once its picture is loaded.
    private void Set2DItem(string picture, string size)
    {
        if (inPanel._2DViewer != null && picture.Split('/').Length > 2)
            new Flat(this, picture, size) { pWidget = inPanel._2DViewer }.LoadResource();
    }

    private void Instantiate()
    {
        var item = pPreviewItemList.pList[0];
        if (pCurrent3DObject == null && item.p3DTemplate != null)
            Set3DItem(pCurrent3DObject = item.p3DTemplate.Owner.Copy(inPanel._3DMarker.Owner), item);
        if (pCurrent3DObject != null)
            pCurrent3DObject.Active = true;
    }

    private void Set3DItem(SceneObject shown, PreviewItemData item)
    {
        shown.Active = true;
        shown.Transform.LocalPosition = Vector3.Zero;
        shown.Transform.LocalRotation = Quaternion.Identity;
        shown.Transform.LocalScale = new Vector3(item.pItemData!.GetAttribute("StoreScale", 1f));
        shown.Send("ApplyViewInfo", "Store");
        if (item.pTexture != null)
            Utilities.SetObjectTexture(shown, 0, item.pTexture);
        if (inPanel._AllowScaling)
            Fit(shown);
    }

    // Scales and moves the model so that it fills the preview, with room to rotate.
    private void Fit(SceneObject shown)
    {
        shown.Transform.Rotation = Quaternion.Identity;
        if (BoxOf(shown) is not { Size: var size } || size == Vector3.Zero)
            return;
        shown.Transform.LocalScale *= inPanel.pScaleLength / Math.Max(new Vector2(size.X, size.Z).Length(), size.Y);
        shown.Transform.LocalRotation = Quaternion.Identity;
        shown.Transform.Position += inPanel._3DMarker.Position - BoxOf(shown)!.Value.Center;
    }

    /// <summary>Loads the picture of a 2D item into the panel's viewer.</summary>
    private sealed class Flat(StorePreviewPage page, string picture, string size) : BundleItemData(picture, "")
    {
        public override void OnAllDownloaded()
        {
            // Another page may be shown by now.
            if (pWidget == null || !page.mActive)
                return;
            base.OnAllDownloaded();
            StorePreview.ScalePreview(pWidget, size);
        }
    }

    private static Bounds? BoxOf(SceneObject shown)
    {
        Bounds? whole = null;
        foreach (var renderer in shown.GetAllBelow<Renderer>())
            whole = whole?.Including(renderer.WorldBox) ?? renderer.WorldBox;
        return whole;
    }
}
