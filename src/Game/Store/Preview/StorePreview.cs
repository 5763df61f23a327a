namespace DEZidaz.Store;

/// <summary>Pages of a preview: one for a single item, several for the contents of a bundle or the possible prizes of a loot box.</summary>
public class StorePreview(UIStorePreview inPanel, UIWidget? inLoadingWidget)
{
    private readonly List<StorePreviewPage> mPages = [];
    private int mIndex = -1;
    private int mRequests;

    public UIWidget? pLoadingWidget { get; set; } = inLoadingWidget;

    public bool pEnableLeftButton => mIndex > 0;

    public bool pEnableRightButton => mIndex < mPages.Count - 1;

    public bool pShowPreviewButtons => mPages.Count > 1;

    /// <summary>Item that is being shown; null until it is loaded.</summary>
    public ItemData? pCurItemData => pCurPage?.pCurrentItemData;

    public SceneObject? pCur3DInstance => pCurPage?.pCurrent3DObject;

    private StorePreviewPage? pCurPage => mPages.ElementAtOrDefault(mIndex);

    /// <summary>Sets the size of a widget with a picture, given as "width,height".</summary>
    public static void ScalePreview(UIWidget inWidget, string inSize)
    {
        if (inWidget.pTexture == null || inSize.Split(',') is not [var width, var height, ..])
            return;
        inWidget.Owner.Rect!.SizeDelta = new Vector2(width.Parse(0), height.Parse(0));
    }

    public static void OnPreviewLoaded(UIWidget inWidget, bool inSuccess) => inWidget.pVisible = true;

    /// <summary>Shows items. Clothes are worn together; everything else gets a page of its own.</summary>
    public void ShowPreview(int inParentItemID, params int[] inItemIDs)
    {
        Reset();
        ShowLoading(true);
        var request = mRequests;
        var items = new PreviewItemDataList(inParentItemID);
        foreach (var id in inItemIDs)
            items.AddItem(id);
        items.LoadItemDataList(
            (_, _, _) =>
            {
                // Another item may have been selected in the meantime.
                if (request != mRequests || inPanel == null)
                    return;
                StorePreviewPage? worn = null;
                foreach (var item in items.pList)
                {
                    if (item.pItemData == null)
                        continue;
                    var isWorn = inPanel.GetPreviewCategory(item.pItemData) == StorePreviewCategory.Avatar;
                    if (isWorn && worn != null)
                    {
                        worn.AddItem(item);
                        continue;
                    }
                    var page = new StorePreviewPage(inPanel, inParentItemID, item, ItemReady);
                    if (isWorn)
                        worn = page;
                    else
                        AddPage(page);
                }
                if (worn != null)
                    AddPage(worn);
                if (mPages.Count > 0)
                    ShowPreview(0, false);
                else
                    ShowLoading(false);
            }
        );
    }

    public void ShowPreview(int inIndex, bool inForce)
    {
        if (mPages.Count == 0 || inIndex < 0 || inIndex == mIndex && !inForce)
            return;
        pCurPage?.StopLoading();
        mIndex = Math.Min(inIndex, mPages.Count - 1);
        ShowLoading(true);
        pCurPage!.ShowItem();
    }

    public void ShowFirstItemPreview() => ShowPreview(0, false);

    public void GotoNextPage() => ShowPreview(mIndex + 1, false);

    public void GotoPrevPage() => ShowPreview(mIndex - 1, false);

    /// <summary>Adds a page, or increments the count of the one that shows the same item.</summary>
    public void AddPage(StorePreviewPage inPage)
    {
        if (mPages.Find(page => inPage.pPreviewItemList.pList.Exists(item => page.HasItem(item.pItemID))) is { } same)
            same.IncrementCount();
        else
            mPages.Add(inPage);
    }

    public void Reset()
    {
        mRequests++;
        foreach (var page in mPages)
            page.Clear();
        mPages.Clear();
        mIndex = -1;
        ShowLoading(false);
    }

    private void ItemReady(StorePreviewPage page, bool success)
    {
        if (page != pCurPage)
            return;
        ShowLoading(false);
        if (success)
            inPanel.PreviewItemReady(inPanel.GetPreviewCategory(page.pCurrentItemData!), page);
    }

    private void ShowLoading(bool isShown)
    {
        if (pLoadingWidget != null)
            pLoadingWidget.pVisible = isShown;
    }
}
