namespace ZVQMiniGames;

using DEZidaz.Store;

/// <summary>Comes up over the prize stand with the first thing that is chosen.</summary>
public class UITicketStorePreviewZVQ : UIStorePreviewZVQ
{
    /// <summary>Categories of things that look right from one side only, so they don't turn.</summary>
    public int[] _BlockRotationCategories = [];

    public override void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        mCurStoreMenuItemData?._BlockItemRotation =
            page.pCurrentItemData is { } item && Array.Exists(_BlockRotationCategories, item.HasCategory);
        base.PreviewItemReady(category, page);
    }
}
