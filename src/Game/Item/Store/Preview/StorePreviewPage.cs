namespace DEZidaz.Store;

/// <summary>One thing to look at; clothes that belong together are one.</summary>
public class StorePreviewPage(StorePreviewCategory inCategory, List<PreviewItemData> inItems)
{
    public StorePreviewCategory pCategory => inCategory;

    public List<PreviewItemData> pItems => inItems;

    public ItemData pCurrentItemData => inItems[0].pItemData!;

    /// <summary>How many of them lie in it.</summary>
    public int pCount { get; set; } = 1;
}
