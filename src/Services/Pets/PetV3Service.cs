namespace Zidaz.Services;

using DEZidaz.Pet;

/// <summary>Changed pets.</summary>
public sealed class PetV3Service : OwnershipService
{
    private const int MostAtOnce = 100;

    public override string Path => "/ContentServer/V3/ContentWebService.asmx/";

    public override string[] Steps => [PetBook.Table, BoughtPetService.Table];

    /// <summary>A save may have waited on the device for its child.</summary>
    [Call(Signs = "request", MayBeLate = true)]
    public object SetRaisedPet(Call call)
    {
        var owner = Owner(call);
        var request = call.Record<RaisedPetRequest>("request");
        if (request.RaisedPetData is not { } pet)
            return new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Invalid };
        var result = Pets.Check(owner, pet);
        if (result != RaisedPetSetResult.Success)
            return new SetRaisedPetResponse { RaisedPetSetResult = result };
        var things = Exchange(Possessions, Goods, owner, request);
        if (things.Success)
            Pets.Save(pet);
        return new SetRaisedPetResponse
        {
            RaisedPetSetResult = things.Success ? RaisedPetSetResult.Success : RaisedPetSetResult.Failure,
            UserCommonInventoryResponse = things,
        };
    }

    /// <summary>Gives and takes what comes with a pet: all of it, or nothing if something isn't there.</summary>
    internal static CommonInventoryResponse Exchange(
        Possessions possessions,
        Goods goods,
        string owner,
        RaisedPetRequest request
    )
    {
        var changes = (request.CommonInventoryRequests ?? [])
            .Select(change =>
                (
                    Item: goods.Find(change.ItemID ?? 0) ?? possessions.ItemIn(owner, change.CommonInventoryID ?? 0),
                    change.Quantity,
                    Row: change.CommonInventoryID
                )
            )
            .ToArray();
        if (
            Array.Exists(changes, change =>
                change.Item == null
                || change.Quantity > MostAtOnce
                || possessions.Held(owner, change.Item.ItemID) < -change.Quantity
            )
        )
            return new CommonInventoryResponse();
        var rows = new List<CommonInventoryResponseItem>();
        foreach (var (item, quantity, row) in changes)
        {
            if (quantity > 0)
                rows.Add(
                    new CommonInventoryResponseItem
                    {
                        ItemID = item!.ItemID,
                        CommonInventoryID = possessions.Add(owner, 1, item, quantity),
                    }
                );
            else
                possessions.Take(owner, item!.ItemID, -quantity, row);
        }
        return new CommonInventoryResponse { Success = true, CommonInventoryIDs = [.. rows] };
    }
}
