/*
 * Turns a list of item ids into pages and shows one at a time. ShowPreview loads all items,
 * MakePages groups them once the last has answered, and ShowPage places the model and reports the
 * page to the panel through PreviewItemReady. Reset drops the pages and makes loads still under
 * way count for nothing.
 */
namespace DEZidaz.Store;

/// <summary>The pages of a preview: one for a single item, several for what lies in a bundle or may lie in a box.</summary>
public class StorePreview(UIStorePreview inPanel)
{
    private List<StorePreviewPage> mPages = [];
    private SceneObject? mCurrent;
    private int mIndex = -1;
    /// <summary>
    /// Goes up with each Reset; a load remembers the number it began with and makes pages only if
    /// it still matches.
    /// </summary>
    private int mRequests;

    public bool pEnableLeftButton => mIndex > 0;
    /// <summary>
    /// After Reset the index is -1 and the count 0, so -1 &lt; -1 is false and both buttons are
    /// off.
    /// </summary>
    public bool pEnableRightButton => mIndex < mPages.Count - 1;
    public bool pShowPreviewButtons => mPages.Count > 1;

    /// <summary>The model on show.</summary>
    public SceneObject? pCur3DInstance => mCurrent;

    public void ShowPreview(int[] itemIDs)
    {
        Reset();
        var request = mRequests;
        var items = Array.ConvertAll(itemIDs, id => new PreviewItemData(id));
        // Set in full before the loop, since items at hand call back during it.
        var left = items.Length;
        foreach (var item in items)
        {
            item.Load(() =>
            {
                // Something else may have been chosen meanwhile.
                if (--left == 0 && request == mRequests && inPanel != null) MakePages(items);
            });
        }
    }

    public void GotoNextPage() => ShowPage(mIndex + 1);

    public void GotoPrevPage() => ShowPage(mIndex - 1);

    public void Reset()
    {
        mRequests++;
        (mPages, mIndex) = ([], -1);
        Clear();
    }

    private void MakePages(PreviewItemData[] items)
    {
        var shown = items.Where(item => item.pItemData != null).Select(item => (Item: item, Category: UIStorePreview.GetPreviewCategory(item.pItemData!))).ToList();
        foreach (var (item, category) in shown)
        {
            if (category == StorePreviewCategory.Avatar) continue;
            // Equal items share a page: ids 7, 7 and 9 that are not worn give two pages, the first
            // with pCount 2.
            if (mPages.Find(page => page.pCurrentItemData.ItemID == item.pItemData!.ItemID) is { } same) same.pCount++;
            else mPages.Add(new StorePreviewPage(category, [item]));
        }
        // All clothes go on one page, to be worn together, and it comes last wherever they stood
        // in the list.
        List<PreviewItemData> clothes = [.. shown.Where(entry => entry.Category == StorePreviewCategory.Avatar).Select(entry => entry.Item)];
        if (clothes.Count > 0) mPages.Add(new StorePreviewPage(StorePreviewCategory.Avatar, clothes));
        ShowPage(0);
    }

    private void ShowPage(int index)
    {
        // An index beyond either end changes nothing, so the page on show stays.
        if (index < 0 || index >= mPages.Count) return;
        Clear();
        // Index and model must be in place before PreviewItemReady, because the panel reads both
        // from there.
        mIndex = index;
        var page = mPages[index];
        var template = page.pItems[0].p3DTemplate;
        // A page with no model, or one with clothes, is still reported; for clothes the panel
        // dresses the figure instead.
        if (page.pCategory == StorePreviewCategory.Normal3D && template != null) Place(page, template);
        inPanel.PreviewItemReady(page.pCategory, page);
    }

    private void Place(StorePreviewPage page, Transform template)
    {
        mCurrent = template.Owner.Copy(inPanel._3DMarker.Owner);
        mCurrent.Active = true;
        (mCurrent.Transform.LocalPosition, mCurrent.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        // One factor for all three axes, taken from the item, with 1 as the default.
        mCurrent.Transform.LocalScale = new Vector3(page.pCurrentItemData.GetAttribute("StoreScale", 1f));
        mCurrent.Send("ApplyViewInfo", "Store");
        var picture = page.pItems[0].pTexture;
        if (picture != null) Utilities.SetObjectTexture(mCurrent, 0, picture);
    }

    private void Clear()
    {
        StageObject.Destroy(mCurrent);
        mCurrent = null;
    }
}
