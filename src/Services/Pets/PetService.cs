namespace Zidaz.Services;

/// <summary>Web service that lists a child's pets, and selects the one that comes along.</summary>
public sealed class PetService : OwnershipService
{
    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object? GetSelectedRaisedPet(Call call) =>
        Pets.Find(PetOwner(call), pet => pet.IsSelected == IsTrue(call, "isActive"));

    [Call]
    public object? GetSelectedPetByType(Call call) =>
        Pets.Find(PetOwner(call), pet =>
            pet.PetTypeID == call.Int("petTypeID") && pet.IsSelected == IsTrue(call, "isActive")
        );

    [Call]
    public object? GetActiveRaisedPet(Call call) =>
        Pets.Find(PetOwner(call), pet => pet.PetTypeID == call.Int("petTypeID") && !pet.IsReleased);

    [Call]
    public object? GetInactiveRaisedPet(Call call) =>
        Pets.Find(PetOwner(call), pet => pet.PetTypeID == call.Int("petTypeID") && pet.IsReleased);

    [Call]
    public object? GetUnselectedPetByTypes(Call call)
    {
        var types = call["petTypeIDs"].Split(',');
        return Pets.Find(PetOwner(call), pet => !pet.IsSelected && types.Contains($"{pet.PetTypeID}"));
    }

    /// <summary>Returns false if the pet belongs to somebody else.</summary>
    [Call(SignedFields = "raisedPetID unselectOtherPets")]
    public object SetSelectedPet(Call call) =>
        Pets.Select(Owner(call), call.Int("raisedPetID"), IsTrue(call, "unselectOtherPets"));

    [Call(SignedFields = "raisedPetID")]
    public object SetRaisedPetInactive(Call call) => Pets.Release(Owner(call), call.Int("raisedPetID"));

    internal static bool IsTrue(Call call, string field) =>
        call[field].Equals("True", StringComparison.OrdinalIgnoreCase);

    private string PetOwner(Call call) => call["userID"].Length == 0 ? Owner(call) : FamilyMember(call, "userID");
}
