namespace DEZidaz.Store;

/// <summary>Items that are looked at together.</summary>
/// <param name="inParentItemID">What they belong to, such as their bundle; it comes back with every answer.</param>
public class PreviewItemDataList(int inParentItemID)
{
    public delegate void PreviewItemDataListEventHandler(PreviewItemDataList list, int parentItemID, bool success);

    public List<PreviewItemData> pList { get; } = [];

    public ResourceLoadEvent pStatus => PreviewItemData.Worst([.. pList.Select(item => item.pLoadStatus)]);

    public void AddItem(int inItemID) => pList.Add(new PreviewItemData(inItemID));

    public void AddItem(PreviewItemData inItem) => pList.Add(inItem);

    public bool HasItem(int inItemID) => pList.Exists(item => item.pItemData?.ItemID == inItemID);

    /// <summary>Learns what they are. What can't be had doesn't hold the others up.</summary>
    public void LoadItemDataList(PreviewItemDataListEventHandler inCallback) =>
        Load((item, done) => item.LoadItemData((_, _) => done()), () => inCallback(this, inParentItemID, true));

    /// <summary>Loads models and pictures, too.</summary>
    public void LoadResList(PreviewItemDataListEventHandler inCallback) =>
        Load(
            (item, done) => item.Load((_, _) => done()),
            () => inCallback(this, inParentItemID, pStatus == ResourceLoadEvent.COMPLETE)
        );

    private void Load(Action<PreviewItemData, Action> load, Action done)
    {
        var left = pList.Count + 1;
        foreach (var item in pList.ToArray())
            load(item, CountDown);
        CountDown();

        void CountDown()
        {
            if (--left == 0)
                done();
        }
    }
}
