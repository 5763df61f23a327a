namespace Zidaz.Services;

/// <summary>Boxes that hold a surprise, and sales that say what is in the purse then.</summary>
public sealed class BoxService : OwnershipService
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    /// <summary>Each box is used up for one of its prizes, the heavy ones more often.</summary>
    [Call(Signs = "request")]
    public object RedeemItems(Call call)
    {
        var owner = Owner(call);
        var reply = new CommonInventoryResponse { Success = true };
        var rows = new List<CommonInventoryResponseItem>();
        foreach (var id in call.Record<RedeemRequest>("request").ItemID ?? [])
        {
            if (Goods.Find(id) is not { } box || !box.IsPrizeItem() || Possessions.Take(owner, id, 1) == 0)
                continue;
            var prizes = box.Relationship!.Where(link => link.Type == "Prize").ToArray();
            // Prizes of which the child has enough are drawn only if there are no others.
            var welcome = Array.FindAll(prizes, prize => Possessions.HasRoomFor(owner, Goods.Find(prize.ItemId)!));
            if (welcome.Length == 0)
                welcome = prizes;
            var number = Options.Random.Next(welcome.Sum(prize => prize.Weight));
            var drawn = Goods.Find(welcome.First(prize => (number -= prize.Weight) < 0).ItemId)!;
            rows.Add(
                new CommonInventoryResponseItem
                {
                    ItemID = drawn.ItemID,
                    CommonInventoryID = Possessions.Add(owner, 1, drawn),
                }
            );
            reply.PrizeItems.Add(
                new PrizeItemResponse
                {
                    ItemID = id,
                    PrizeItemID = drawn.ItemID,
                    MysteryPrizeItems = [.. prizes.Select(prize => Goods.Find(prize.ItemId)).OfType<ItemData>()],
                }
            );
        }
        reply.Success = rows.Count > 0;
        reply.CommonInventoryIDs = [.. rows];
        reply.UserGameCurrency = Possessions.PurseOf(owner);
        return reply;
    }

    [Call(Signs = "sellItemsRequest")]
    public object SellItems(Call call)
    {
        var owner = Owner(call);
        Possessions.Sell(owner, call.Record<SellItemsRequest>("sellItemsRequest").UserInventoryCommonIDs ?? []);
        return new CommonInventoryResponse { Success = true, UserGameCurrency = Possessions.PurseOf(owner) };
    }
}
