namespace ZVQMiniGames;

using DEZidaz.Store;

/// <summary>Comes up over the prize stand with the first thing that is chosen.</summary>
public class UITicketStorePreviewZVQ : UIStorePreview
{
    /// <summary>What looks right from one side only.</summary>
    public int[] _BlockRotationCategories = [];

    public override void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        mCurStoreMenuItemData?._BlockItemRotation = Array.Exists(_BlockRotationCategories, page.pCurrentItemData.HasCategory);
        base.PreviewItemReady(category, page);
    }
}
