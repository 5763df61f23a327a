namespace Zidaz.Services;

using DEZidaz.Pet;

/// <summary>New pets.</summary>
public sealed class PetV2Service : OwnershipService
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    [Call]
    public object? GetAllActivePetsByuserId(Call call) =>
        Pets.Find(call["userID"].Length == 0 ? Owner(call) : Member(call, "userID"), pet =>
            pet.IsReleased != PetService.IsOn(call, "active")
        );

    [Call]
    public object CreateRaisedPet(Call call) => Pets.Create(Owner(call), call.Record<RaisedPetRequest>("request"));

    /// <summary>The pet and what it costs come together or not at all.</summary>
    [Call(Signs = "request")]
    public object CreatePet(Call call)
    {
        var owner = Owner(call);
        var request = call.Record<RaisedPetRequest>("request");
        var things = PetV3Service.Exchange(Possessions, Goods, owner, request);
        return new CreatePetResponse
        {
            UserCommonInventoryResponse = things,
            RaisedPetData = things.Success ? Pets.Create(owner, request) : null,
        };
    }
}
