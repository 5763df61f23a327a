namespace Zidaz.Services;

/// <summary>Things that somebody holds, and how they come and go.</summary>
public sealed class InventoryService : OwnershipService
{
    /// <summary>Units of one purchase or change.</summary>
    private const int MostAtOnce = 1000;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object GetCommonInventory(Call call) => Describe(call, Owner(call));

    [Call]
    public object GetCommonInventoryByUserID(Call call) => Describe(call, Member(call, "userId"));

    /// <summary>Names only the rows that have gained something.</summary>
    [Call(Signs = "commonInventoryRequestXml ContainerId", MayBeLate = true)]
    public object SetCommonInventory(Call call)
    {
        var owner = Owner(call);
        var rows = new List<CommonInventoryResponseItem>();
        foreach (var change in call.Record<CommonInventoryRequest[]>("commonInventoryRequestXml"))
        {
            if (Goods.Find(change.ItemID ?? 0) is not { } item)
                continue;
            if (change.Quantity > 0)
                rows.Add(
                    new CommonInventoryResponseItem
                    {
                        ItemID = item.ItemID,
                        CommonInventoryID = Possessions.Add(
                            owner,
                            call.Int("ContainerId"),
                            item,
                            Math.Min(change.Quantity, MostAtOnce)
                        ),
                    }
                );
            else
                Possessions.Take(owner, item.ItemID, -change.Quantity, change.CommonInventoryID);
        }
        return new CommonInventoryResponse { Success = true, CommonInventoryIDs = [.. rows] };
    }

    /// <summary>All or nothing.</summary>
    [Call(Signs = "storeId itemIDArrayXml ContainerId currencyType")]
    public object PurchaseItems(Call call)
    {
        var owner = Owner(call);
        var currency = call.Int("currencyType");
        var sold = Goods.SoldIn(call.Int("storeId"));
        var ids = call.Record<int[]>("itemIDArrayXml");
        ItemData[] units = [.. ids.Select(id => sold.FirstOrDefault(item => item.ItemID == id)).OfType<ItemData>()];
        var isOffered =
            units.Length == ids.Length
            && units.Length is > 0 and <= MostAtOnce
            && Array.TrueForAll(units, item => item.GetPurchaseType() == currency);
        if (
            !isOffered
            || units
                .Concat(units.SelectMany(PartsOf))
                .GroupBy(item => item)
                .Any(group => !Possessions.HasRoomFor(owner, group.Key, group.Count()))
        )
            return new CommonInventoryResponse();
        if (!Possessions.Pay(owner, currency, units.Sum(item => item.GetFinalCost())))
            return new CommonInventoryResponse();
        return new CommonInventoryResponse
        {
            Success = true,
            CommonInventoryIDs = [.. units.SelectMany(item => Give(owner, call.Int("ContainerId"), item))],
            UserGameCurrency = Possessions.PurseOf(owner),
        };
    }

    [Call(Signs = "ContainerId userInventoryCommonIDs")]
    public object SellItems(Call call)
    {
        Possessions.Sell(Owner(call), call.Record<int[]>("userInventoryCommonIDs"));
        return true;
    }

    [Call(Signs = "commonInventoryID pairxml")]
    public object SetCommonInventoryAttribute(Call call)
    {
        _ = call.Record<PairData>("pairxml");
        return Database.Execute(
                "UPDATE things SET attributes = @2 WHERE id = @1 AND owner = @0",
                Owner(call),
                call.Int("commonInventoryID"),
                call["pairxml"]
            ) > 0;
    }

    [Call(Signs = "userInventoryId numberOfUses")]
    public object UseInventory(Call call)
    {
        var owner = Owner(call);
        var row = call.Int("userInventoryId");
        var uses = call.Int("numberOfUses");
        if (uses < 1 || Possessions.ItemIn(owner, row) is not { Uses: > 0 } item)
            return false;
        Database.Execute("UPDATE things SET uses = uses - @1 WHERE id = @0", row, uses);
        if (Database.Value<int>("SELECT uses FROM things WHERE id = @0", row) < 1)
            Database.Execute("UPDATE things SET quantity = quantity - 1, uses = @1 WHERE id = @0", row, item.Uses);
        return true;
    }

    private CommonInventoryData Describe(Call call, string owner) =>
        new() { UserID = Guid.Parse(owner), Item = Possessions.ThingsOf(owner, call.Int("ContainerId", 1)) };

    // The members of a bundle.
    private IEnumerable<ItemData> PartsOf(ItemData item) =>
        item.GetBundledItems()?.Select(Goods.Find).OfType<ItemData>() ?? [];

    private IEnumerable<CommonInventoryResponseItem> Give(string owner, int container, ItemData item) =>
        (item.IsBundleItem() ? PartsOf(item) : [item]).Select(unit => new CommonInventoryResponseItem
        {
            ItemID = unit.ItemID,
            CommonInventoryID = Possessions.Add(owner, container, unit),
        });
}
