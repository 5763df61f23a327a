namespace Zidaz.Services;

/// <summary>Web service that opens mystery boxes, and sells items with the new balance in the reply.</summary>
public sealed class BoxService : OwnershipService
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    /// <summary>Exchanges each box for one of its prizes, drawn at random by weight.</summary>
    [Call(SignedFields = "request")]
    public object RedeemItems(Call call)
    {
        var owner = Owner(call);
        var reply = new CommonInventoryResponse { Success = true };
        var rows = new List<CommonInventoryResponseItem>();
        foreach (var id in call.Record<RedeemRequest>("request").ItemID ?? [])
        {
            if (Catalogue.Find(id) is not { } box || !box.IsPrizeItem() || Inventory.Remove(owner, id, 1) == 0)
                continue;
            var prizes = box.Relationship!.Where(link => link.Type == "Prize").ToArray();
            // Prizes of which the child has enough are drawn only if there are no others.
            var welcome = Array.FindAll(prizes, prize => Inventory.HasRoomFor(owner, Catalogue.Find(prize.ItemId)!));
            if (welcome.Length == 0)
                welcome = prizes;
            var number = Options.Random.Next(welcome.Sum(prize => prize.Weight));
            var drawn = Catalogue.Find(welcome.First(prize => (number -= prize.Weight) < 0).ItemId)!;
            rows.Add(
                new CommonInventoryResponseItem
                {
                    ItemID = drawn.ItemID,
                    CommonInventoryID = Inventory.Add(owner, 1, drawn),
                }
            );
            reply.PrizeItems.Add(
                new PrizeItemResponse
                {
                    ItemID = id,
                    PrizeItemID = drawn.ItemID,
                    MysteryPrizeItems = [.. prizes.Select(prize => Catalogue.Find(prize.ItemId)).OfType<ItemData>()],
                }
            );
        }
        reply.Success = rows.Count > 0;
        reply.CommonInventoryIDs = [.. rows];
        reply.UserGameCurrency = Inventory.BalanceOf(owner);
        return reply;
    }

    [Call(SignedFields = "sellItemsRequest")]
    public object SellItems(Call call)
    {
        var owner = Owner(call);
        Inventory.Sell(owner, call.Record<SellItemsRequest>("sellItemsRequest").UserInventoryCommonIDs ?? []);
        return new CommonInventoryResponse { Success = true, UserGameCurrency = Inventory.BalanceOf(owner) };
    }
}
