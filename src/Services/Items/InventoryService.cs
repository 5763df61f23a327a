namespace Zidaz.Services;

/// <summary>Inventory service: lists, buys, sells and uses up items.</summary>
public sealed class InventoryService : OwnershipService
{
    /// <summary>Most units in one purchase or change.</summary>
    private const int MaxAtOnce = 1000;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object GetCommonInventory(Call call) => Describe(call, Owner(call));

    [Call]
    public object GetCommonInventoryByUserID(Call call) => Describe(call, FamilyMember(call, "userId"));

    /// <summary>Adds and removes items. The reply lists only the rows that have gained some.</summary>
    [Call(SignedFields = "commonInventoryRequestXml ContainerId", AcceptsReplacedToken = true)]
    public object SetCommonInventory(Call call)
    {
        var owner = Owner(call);
        var rows = new List<CommonInventoryResponseItem>();
        foreach (var change in call.Record<CommonInventoryRequest[]>("commonInventoryRequestXml"))
        {
            if (Catalogue.Find(change.ItemID ?? 0) is not { } item)
                continue;
            if (change.Quantity > 0)
                rows.Add(
                    new CommonInventoryResponseItem
                    {
                        ItemID = item.ItemID,
                        CommonInventoryID = Inventory.Add(
                            owner,
                            call.Int("ContainerId"),
                            item,
                            Math.Min(change.Quantity, MaxAtOnce)
                        ),
                    }
                );
            else
                Inventory.Remove(owner, item.ItemID, -change.Quantity, change.CommonInventoryID);
        }
        return new CommonInventoryResponse { Success = true, CommonInventoryIDs = [.. rows] };
    }

    /// <summary>Buys items from a store: all of them, or none.</summary>
    [Call(SignedFields = "storeId itemIDArrayXml ContainerId currencyType")]
    public object PurchaseItems(Call call)
    {
        var owner = Owner(call);
        var currency = call.Int("currencyType");
        var sold = Catalogue.ItemsInStore(call.Int("storeId"));
        var ids = call.Record<int[]>("itemIDArrayXml");
        ItemData[] units = [.. ids.Select(id => sold.FirstOrDefault(item => item.ItemID == id)).OfType<ItemData>()];
        var isOffered =
            units.Length == ids.Length
            && units.Length is > 0 and <= MaxAtOnce
            && Array.TrueForAll(units, item => item.GetPurchaseType() == currency);
        if (
            !isOffered
            || units
                .Concat(units.SelectMany(BundledItems))
                .GroupBy(item => item)
                .Any(group => !Inventory.HasRoomFor(owner, group.Key, group.Count()))
        )
            return new CommonInventoryResponse();
        if (!Inventory.Pay(owner, currency, units.Sum(item => item.GetFinalCost())))
            return new CommonInventoryResponse();
        return new CommonInventoryResponse
        {
            Success = true,
            CommonInventoryIDs = [.. units.SelectMany(item => AddToInventory(owner, call.Int("ContainerId"), item))],
            UserGameCurrency = Inventory.BalanceOf(owner),
        };
    }

    [Call(SignedFields = "ContainerId userInventoryCommonIDs")]
    public object SellItems(Call call)
    {
        Inventory.Sell(Owner(call), call.Record<int[]>("userInventoryCommonIDs"));
        return true;
    }

    [Call(SignedFields = "commonInventoryID pairxml")]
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

    [Call(SignedFields = "userInventoryId numberOfUses")]
    public object UseInventory(Call call)
    {
        var owner = Owner(call);
        var row = call.Int("userInventoryId");
        var uses = call.Int("numberOfUses");
        if (uses < 1 || Inventory.FindItem(owner, row) is not { Uses: > 0 } item)
            return false;
        Database.Execute("UPDATE things SET uses = uses - @1 WHERE id = @0", row, uses);
        if (Database.Value<int>("SELECT uses FROM things WHERE id = @0", row) < 1)
            Database.Execute("UPDATE things SET quantity = quantity - 1, uses = @1 WHERE id = @0", row, item.Uses);
        return true;
    }

    private CommonInventoryData Describe(Call call, string owner) =>
        new() { UserID = Guid.Parse(owner), Item = Inventory.ItemsOf(owner, call.Int("ContainerId", 1)) };

    // Returns the items that a bundle contains.
    private IEnumerable<ItemData> BundledItems(ItemData item) =>
        item.GetBundledItems()?.Select(Catalogue.Find).OfType<ItemData>() ?? [];

    private IEnumerable<CommonInventoryResponseItem> AddToInventory(string owner, int container, ItemData item) =>
        (item.IsBundleItem() ? BundledItems(item) : [item]).Select(unit => new CommonInventoryResponseItem
        {
            ItemID = unit.ItemID,
            CommonInventoryID = Inventory.Add(owner, container, unit),
        });
}
