/*
 * Holds one store from request to use. ItemStoreDataLoader creates it as loading, and SetStoreData
 * later fills in the items, groups them by category and marks new, reduced and popular ones. The
 * groups are kept as pairs of filter and category, so they are found by comparing filters, not by
 * a key.
 */
namespace DEZidaz.Store;

/// <summary>Store in the catalogue, with its items grouped by category.</summary>
public class StoreData
{
    private const int NoCategory = -1;

    public int _ID;
    public bool _IsLoading;
    public ItemsInStoreData? _Data;
    public ItemData[] _Items = [];

    /// <summary>Game time at which the store was requested, in seconds.</summary>
    public double _LastLoadedTime;

    /// <summary>Called when the store is loaded; with null if it can't be.</summary>
    public readonly List<OnStoreDataLoaded> _StoreDataLoadedCallback = [];

    private readonly List<(StoreFilter Filter, StoreCategoryData Category)> mCategoryData = [];

    public delegate void OnStoreDataLoaded(StoreData? storeData);

    /// <summary>
    /// _Data and _Items must be set before the last two calls, which read them. Groups are added
    /// to, not replaced; the loader fills each StoreData it creates at most once.
    /// </summary>
    public void SetStoreData(ItemsInStoreData inData)
    {
        _Data = inData;
        _IsLoading = false;
        _Items = inData.Items ?? [];
        GenerateSortList();
        CheckItemsStatus();
    }

    public void AddCategoryData(StoreFilter? inFilter, StoreCategoryData? inCategory)
    {
        if (inFilter == null || inCategory == null)
            return;
        // If the filter is known, only the items are taken over, and the name of the new category
        // is dropped.
        if (FindCategoryData(inFilter) is { } known)
            known.AddData(inCategory._Items);
        else
            mCategoryData.Add((inFilter, inCategory));
    }

    /// <summary>
    /// Without a match, Find returns an empty pair, so the result is null.
    /// </summary>
    public StoreCategoryData? FindCategoryData(StoreFilter? inFilter) =>
        mCategoryData.Find(entry => entry.Filter.IsSame(inFilter)).Category;

    /// <summary>
    /// Finds only groups whose filter has this one category and no other options, as Group makes
    /// them.
    /// </summary>
    public StoreCategoryData? FindCategoryData(int inCategoryID) => FindCategoryData(new StoreFilter(inCategoryID));

    public StoreCategoryData? FindCategoryData(string inName) =>
        mCategoryData.Find(entry => entry.Category._CategoryName == inName).Category;

    public ItemData? FindItem(int inItemID) => Array.Find(_Items, item => item.ItemID == inItemID);

    private void GenerateSortList()
    {
        foreach (var item in _Items)
        {
            ItemData.AddToCache(item);
            // An item in categories 3 and 8 goes into both groups; one whose Category is null goes
            // under -1.
            if (item.Category == null)
                Group(NoCategory, "No Category").AddData(item);
            else
                foreach (var category in item.Category)
                    Group(category.CategoryId, category.CategoryName ?? "").AddData(item);
        }
    }

    private StoreCategoryData Group(int category, string name)
    {
        if (FindCategoryData(category) is { } known)
            return known;
        var group = new StoreCategoryData { _CategoryName = name };
        AddCategoryData(new StoreFilter(category), group);
        return group;
    }

    private void CheckItemsStatus()
    {
        foreach (var item in _Items)
            item.CheckNewState();
        // An item matched by both id and category gets the sale once. Dates are not checked here,
        // so sales outside their period are added too.
        foreach (var sale in _Data?.SalesAtStore ?? [])
        foreach (var item in _Items)
            if (
                sale.ItemIDs?.Contains(item.ItemID) == true
                || item.Category?.Any(category => sale.HasCategory(category.CategoryId)) == true
            )
                item.AddSale(sale);
        foreach (var popular in _Data?.PopularItems ?? [])
        foreach (var item in _Items)
            if (item.ItemID == popular.ItemID)
                item.PopularRank = popular.Rank;
    }
}
