namespace Zidaz.Services;

using DEZidaz.Pet;

/// <summary>Web service that creates pets.</summary>
public sealed class PetV2Service : OwnershipService
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    [Call]
    public object? GetAllActivePetsByuserId(Call call) =>
        Pets.Find(call["userID"].Length == 0 ? Owner(call) : FamilyMember(call, "userID"), pet =>
            pet.IsReleased != PetService.IsTrue(call, "active")
        );

    [Call]
    public object CreateRaisedPet(Call call) => Pets.Create(Owner(call), call.Record<RaisedPetRequest>("request"));

    /// <summary>Creates a pet in exchange for what it costs: both happen, or neither.</summary>
    [Call(SignedFields = "request")]
    public object CreatePet(Call call)
    {
        var owner = Owner(call);
        var request = call.Record<RaisedPetRequest>("request");
        var things = PetV3Service.Exchange(Inventory, Catalogue, owner, request);
        return new CreatePetResponse
        {
            UserCommonInventoryResponse = things,
            RaisedPetData = things.Success ? Pets.Create(owner, request) : null,
        };
    }
}
