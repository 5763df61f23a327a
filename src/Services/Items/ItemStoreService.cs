namespace Zidaz.Services;

/// <summary>Web service for the item catalogue, the stores, and the attributes that come with ranks.</summary>
public sealed class ItemStoreService : Service
{
    public override string Path => "/ItemStoreMission/ItemStoreWebService.asmx/";

    [Call]
    public object? GetItem(Call call) => ItemCatalogue.Of(Options).Find(call.Int("itemId"));

    [Call]
    public object GetItems(Call call) =>
        new ArrayOfItemData
        {
            Items =
            [
                .. call.Record<GetItemRequest>("itemRequests")
                    .ItemIDs.Select(ItemCatalogue.Of(Options).Find)
                    .OfType<ItemData>(),
            ],
        };

    /// <summary>Returns all requested stores, including unknown ones, which are empty.</summary>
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

    private ItemsInStoreData Describe(int store) =>
        new() { ID = store, Items = [.. ItemCatalogue.Of(Options).ItemsInStore(store)] };
}
