namespace DEZidaz.Store;

/// <summary>Items that are previewed together.</summary>
/// <param name="inParentItemID">Item to which they belong, such as their bundle. Passed on to every callback.</param>
public class PreviewItemDataList(int inParentItemID)
{
    public delegate void PreviewItemDataListEventHandler(PreviewItemDataList list, int parentItemID, bool success);

    public List<PreviewItemData> pList { get; } = [];

    public ResourceLoadEvent pStatus => PreviewItemData.Worst([.. pList.Select(item => item.pLoadStatus)]);

    public void AddItem(int inItemID) => pList.Add(new PreviewItemData(inItemID));

    public void AddItem(PreviewItemData inItem) => pList.Add(inItem);

    public bool HasItem(int inItemID) => pList.Exists(item => item.pItemData?.ItemID == inItemID);

    /// <summary>Loads the definitions. Items that can't be loaded don't hold up the others.</summary>
    public void LoadItemDataList(PreviewItemDataListEventHandler inCallback) =>
        Load((item, done) => item.LoadItemData((_, _) => done()), () => inCallback(this, inParentItemID, true));

    /// <summary>Loads the models and pictures, too.</summary>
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
