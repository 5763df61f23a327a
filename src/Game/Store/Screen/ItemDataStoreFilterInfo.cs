namespace DEZidaz.Store;

/// <summary>One kind of items, which stand together in a store's menu.</summary>
[SceneRecord]
public class ItemDataStoreFilterInfo
{
    /// <summary>None takes every item.</summary>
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

    /// <summary>The highest first; those that are equal keep their order, and so do all in other ways.</summary>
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
