namespace DEZidaz.Store;

/// <summary>Group of items in a store's menu, such as the new or the popular ones.</summary>
[SceneRecord]
public class ItemDataStoreFilterInfo
{
    /// <summary>Type of items in the group; None for all.</summary>
    public StoreFilter.SortType _Filter;

    [NotInScene]
    public List<ItemDataStoreIDPair> _ItemDataStoreIDPair { get; private set; } = [];

    public bool Has(ItemData item) => _ItemDataStoreIDPair.Exists(known => known._ItemData.ItemID == item.ItemID);

    public bool Fits(ItemData item) =>
        _Filter switch
        {
            StoreFilter.SortType.Popular => item.pIsPopular,
            StoreFilter.SortType.Sale => item.IsOnSale,
            StoreFilter.SortType.Limited => item.GetAvailability()?.EndDate != null,
            StoreFilter.SortType.New => item.IsNew,
            _ => true,
        };

    /// <summary>Sorts by popularity or by discount, in descending order. Any other sort type leaves the order as it is.</summary>
    public void Sort(StoreFilter.SortType way) =>
        _ItemDataStoreIDPair = [
            .. _ItemDataStoreIDPair.OrderByDescending(entry =>
                way switch
                {
                    StoreFilter.SortType.Popular => entry._ItemData.PopularRank,
                    StoreFilter.SortType.Sale => entry._ItemData.SaleFactor,
                    _ => 0,
                }
            ),
        ];
}
