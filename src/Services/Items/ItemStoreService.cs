namespace Zidaz.Services;

/// <summary>What there is, what it costs and where it is sold; also what ranks bring with them.</summary>
public sealed class ItemStoreService : Service
{
    public override string Path => "/ItemStoreMission/ItemStoreWebService.asmx/";

    [Call]
    public object? GetItem(Call call) => Goods.Of(Options).Find(call.Int("itemId"));

    [Call]
    public object GetItems(Call call) =>
        new ArrayOfItemData
        {
            Items =
            [
                .. call.Record<GetItemRequest>("itemRequests")
                    .ItemIDs.Select(Goods.Of(Options).Find)
                    .OfType<ItemData>(),
            ],
        };

    /// <summary>Every store that was asked for is in the answer, if only an empty one.</summary>
    [Call]
    public object GetStore(Call call) =>
        new GetStoreResponse
        {
            Stores = Array.ConvertAll(call.Record<GetStoreRequest>("getStoreRequest").StoreIDs ?? [], Describe),
        };

    [Call]
    public object GetItemsInStore(Call call) => Describe(call.Int("storeId"));

    [Call]
    public object GetRankAttributeData(Call call) =>
        new ArrayOfRankAttributeData
        {
            RankAttributeData =
            [
                .. AchievementService
                    .Ranks.Where(entry => entry.Health != null)
                    .Select(entry => new RankAttributeData
                    {
                        RankID = entry.Rank.GlobalRankID,
                        Attributes = [new RankAttribute { Key = "HEALTH", Value = entry.Health }],
                    }),
            ],
        };

    private ItemsInStoreData Describe(int store) => new() { ID = store, Items = [.. Goods.Of(Options).SoldIn(store)] };
}
