namespace DEZidaz.Store;

/// <summary>Filter and sort order for a page of a store.</summary>
[SceneRecord]
public class StoreFilter
{
    /// <summary>Categories to show; all if it is empty or contains 0.</summary>
    public int[] _CategoryIDs = [];
    public int[] _ExcludeCategoryIDs = [];
    public StoreUserOptions _New;
    public StoreUserOptions _Sale;
    public StoreUserOptions _LimitedAvailablity;
    public StoreUserOptions _Popular;
    public StoreFilterIcon _IconOption;
    public bool _DisableRankCheck;
    public SortType _SortType;
    public float _Discount;

    public StoreFilter() { }

    public StoreFilter(int inCategoryID) => _CategoryIDs = [inCategoryID];

    /// <summary>How a filter treats items with a certain property: ignores it, shows only them, or hides them.</summary>
    public enum StoreUserOptions
    {
        NONE,
        SHOW,
        HIDE,
    }

    public enum StoreFilterIcon
    {
        Priority,
        Sale,
        LimitedAvailability,
        New,
        Popular,
    }

    public enum SortType
    {
        None,
        Popular,
        Sale,
        Limited,
        New,
    }

    /// <summary>Returns the items that pass the filter, or null if there are none.</summary>
    public static List<ItemData>? Filter(ItemData[]? inItems, StoreFilter? inFilter)
    {
        if (inItems is not { Length: > 0 })
            return null;
        List<ItemData> passed = [.. inItems.Where(item => inFilter == null || inFilter.CanFilter(item))];
        return passed.Count > 0 ? passed : null;
    }

    public bool HasCategory(int inCategoryID) => _CategoryIDs.Contains(inCategoryID);

    /// <summary>True if both filters show the same items.</summary>
    public bool IsSame(StoreFilter? inFilter) =>
        inFilter != null
        && _CategoryIDs.Length == inFilter._CategoryIDs.Length
        && Array.TrueForAll(_CategoryIDs, inFilter.HasCategory)
        && (_New, _Sale, _LimitedAvailablity, _Popular)
            == (inFilter._New, inFilter._Sale, inFilter._LimitedAvailablity, inFilter._Popular);

    public bool CanFilter(ItemData? inItem) =>
        inItem != null
        && (
            _CategoryIDs.Length == 0
            || Array.Exists(_CategoryIDs, category => category == 0 || inItem.HasCategory(category))
        )
        && !Array.Exists(_ExcludeCategoryIDs, inItem.HasCategory)
        && Fits(_New, inItem.IsNew)
        && Fits(_Sale, inItem.IsOnSale)
        && Fits(_LimitedAvailablity, inItem.GetAvailability()?.EndDate != null)
        && Fits(_Popular, inItem.pIsPopular);

    private static bool Fits(StoreUserOptions option, bool has) =>
        option == StoreUserOptions.NONE || option == StoreUserOptions.SHOW == has;
}
