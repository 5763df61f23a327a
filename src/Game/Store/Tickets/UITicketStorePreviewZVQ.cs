namespace ZVQMiniGames;

using DEZidaz.Store;

/// <summary>Preview that opens over the prize stand when an item is selected.</summary>
public class UITicketStorePreviewZVQ : UIStorePreviewZVQ
{
    /// <summary>Categories of items that look right from one side only, so they can't be rotated.</summary>
    public int[] _BlockRotationCategories = [];

    public override void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        mCurStoreMenuItemData?._BlockItemRotation =
            page.pCurrentItemData is { } item && Array.Exists(_BlockRotationCategories, item.HasCategory);
        base.PreviewItemReady(category, page);
    }
}
