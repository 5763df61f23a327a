namespace Zidaz.Services;

using DEZidaz.Pet;

/// <summary>Web service that saves pets.</summary>
public sealed class PetV3Service : OwnershipService
{
    private const int MaxAtOnce = 100;

    public override string Path => "/ContentServer/V3/ContentWebService.asmx/";

    public override string[] Migrations => [PetRepository.Table, BoughtPetService.Table];

    /// <summary>Accepts a replaced token: the save may have been queued on the device until the child came back.</summary>
    [Call(SignedFields = "request", AcceptsReplacedToken = true)]
    public object SetRaisedPet(Call call)
    {
        var owner = Owner(call);
        var request = call.Record<RaisedPetRequest>("request");
        if (request.RaisedPetData is not { } pet)
            return new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Invalid };
        var result = Pets.Validate(owner, pet);
        if (result != RaisedPetSetResult.Success)
            return new SetRaisedPetResponse { RaisedPetSetResult = result };
        var things = Exchange(Inventory, Catalogue, owner, request);
        if (things.Success)
            Pets.Save(pet);
        return new SetRaisedPetResponse
        {
            RaisedPetSetResult = things.Success ? RaisedPetSetResult.Success : RaisedPetSetResult.Failure,
            UserCommonInventoryResponse = things,
        };
    }

    /// <summary>Adds and removes the items that go with a change to a pet: all of them, or none if one is missing.</summary>
    internal static CommonInventoryResponse Exchange(
        InventoryRepository inventory,
        ItemCatalogue catalogue,
        string owner,
        RaisedPetRequest request
    )
    {
        var changes = (request.CommonInventoryRequests ?? [])
            .Select(change =>
                (
                    Item: catalogue.Find(change.ItemID ?? 0)
                        ?? inventory.FindItem(owner, change.CommonInventoryID ?? 0),
                    change.Quantity,
                    Row: change.CommonInventoryID
                )
            )
            .ToArray();
        if (
            Array.Exists(changes, change =>
                change.Item == null
                || change.Quantity > MaxAtOnce
                || inventory.CountOwn(owner, change.Item.ItemID) < -change.Quantity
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
                        CommonInventoryID = inventory.Add(owner, 1, item, quantity),
                    }
                );
            else
                inventory.Remove(owner, item!.ItemID, -quantity, row);
        }
        return new CommonInventoryResponse { Success = true, CommonInventoryIDs = [.. rows] };
    }
}
