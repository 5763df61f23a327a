namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Price, sales, availability and prizes of an item. The server calculates them in the same way.</summary>
public partial class ItemData
{
    [XmlIgnore]
    public List<ItemsInStoreDataSale>? SaleList;

    private bool mSetSaleCheat;

    public int FinalCost => Reduce(Cost);

    public int FinalCashCost => Reduce(CashCost);

    public bool IsOnSale => GetCurrentSale() != null;

    public string pSaleIcon => GetCurrentSale()?.mIcon ?? "";

    public int GetFinalCost() => CashCost <= 0 ? FinalCost : FinalCashCost;

    public int GetPurchaseType() => CashCost < 1 ? ItemPurchaseType.GameCurrency : ItemPurchaseType.CashCurrency;

    public bool IsFree() => GetFinalCost() < 1;

    public ItemSale? GetCurrentSale() => GetSale(SaleList);

    /// <summary>Returns the combination of all current sales, or null if there are none.</summary>
    public ItemSale? GetSale(List<ItemsInStoreDataSale>? inSales)
    {
        ItemSale? all = null;
        foreach (var sale in inSales ?? [])
        {
            if (sale == null || sale.IsOutdated())
                continue;
            all ??= new ItemSale();
            all.mModifier = Math.Clamp(all.mModifier * (1 - sale.Modifier), 0, 1);
            all.mIcon = sale.Icon ?? "";
            if (sale.EndDate < all.mEndDate)
                all.mEndDate = sale.EndDate.Value;
        }
        if (all != null && GetAvailability()?.EndDate is { } end && end < all.mEndDate)
            all.mEndDate = end;
        return all;
    }

    /// <summary>Adds a sale, but each price change only once. After a sale set by a cheat, no other one is accepted.</summary>
    public void AddSale(ItemsInStoreDataSale? inSale, bool inCheat = false)
    {
        if (inSale == null || mSetSaleCheat && !inCheat)
            return;
        mSetSaleCheat = inCheat;
        SaleList ??= [];
        if (inCheat || !SaleList.Exists(sale => sale.PriceChangeId == inSale.PriceChangeId))
            SaleList.Add(inSale);
    }

    /// <summary>Returns the current period of availability, or null.</summary>
    public ItemAvailability? GetAvailability()
    {
        var now = ServerTime.pCurrentTime;
        return Availability?.FirstOrDefault(window =>
            (window.StartDate == null || window.StartDate <= now) && (window.EndDate == null || window.EndDate > now)
        );
    }

    /// <summary>True if the item can't be bought now.</summary>
    public bool IsOutdated()
    {
        var now = ServerTime.pCurrentTime;
        return Availability != null
            && Array.TrueForAll(Availability, window => now < window.StartDate || now > window.EndDate);
    }

    public bool IsPrizeItem() => HasRelationship("Prize");

    public int[]? GetPrizes() => LinkedItems("Prize");

    /// <summary>Returns the ids of the prizes, the rarest first.</summary>
    public int[]? GetPrizesSorted() =>
        IsPrizeItem()
            ? [.. Prizes.Order(Comparer<ItemDataRelationship>.Create(SortByWeight)).Select(prize => prize.ItemId)]
            : null;

    public static int SortByWeight(ItemDataRelationship inFirst, ItemDataRelationship inSecond) =>
        inFirst.Weight.CompareTo(inSecond.Weight);

    public int GetRarestPrize() => Prizes.MinBy(prize => prize.Weight)?.ItemId ?? -1;

    private IEnumerable<ItemDataRelationship> Prizes => (Relationship ?? []).Where(link => link.Type == "Prize");

    // As on the server: multiplied in single precision, then halves are rounded away from zero.
    private int Reduce(int price) =>
        GetCurrentSale() is { } sale
            ? (int)Math.Round((double)(sale.mModifier * price), MidpointRounding.AwayFromZero)
            : price;

    /// <summary>Combination of several sales.</summary>
    public class ItemSale
    {
        /// <summary>Factor by which the price is multiplied.</summary>
        public float mModifier = 1;
        public DateTime mEndDate = DateTime.MaxValue;
        public string mIcon = "";
    }
}
