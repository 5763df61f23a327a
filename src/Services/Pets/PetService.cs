namespace Zidaz.Services;

/// <summary>Which pets a child has, and which of them comes along.</summary>
public sealed class PetService : OwnershipService
{
    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object? GetSelectedRaisedPet(Call call) =>
        Pets.Find(Keeper(call), pet => pet.IsSelected == IsOn(call, "isActive"));

    [Call]
    public object? GetSelectedPetByType(Call call) =>
        Pets.Find(Keeper(call), pet =>
            pet.PetTypeID == call.Int("petTypeID") && pet.IsSelected == IsOn(call, "isActive")
        );

    [Call]
    public object? GetActiveRaisedPet(Call call) =>
        Pets.Find(Keeper(call), pet => pet.PetTypeID == call.Int("petTypeID") && !pet.IsReleased);

    [Call]
    public object? GetInactiveRaisedPet(Call call) =>
        Pets.Find(Keeper(call), pet => pet.PetTypeID == call.Int("petTypeID") && pet.IsReleased);

    [Call]
    public object? GetUnselectedPetByTypes(Call call)
    {
        var types = call["petTypeIDs"].Split(',');
        return Pets.Find(Keeper(call), pet => !pet.IsSelected && types.Contains($"{pet.PetTypeID}"));
    }

    /// <summary>False for somebody else's pet.</summary>
    [Call(Signs = "raisedPetID unselectOtherPets")]
    public object SetSelectedPet(Call call) =>
        Pets.Select(Owner(call), call.Int("raisedPetID"), IsOn(call, "unselectOtherPets"));

    [Call(Signs = "raisedPetID")]
    public object SetRaisedPetInactive(Call call) => Pets.Release(Owner(call), call.Int("raisedPetID"));

    internal static bool IsOn(Call call, string field) =>
        call[field].Equals("True", StringComparison.OrdinalIgnoreCase);

    private string Keeper(Call call) => call["userID"].Length == 0 ? Owner(call) : Member(call, "userID");
}
