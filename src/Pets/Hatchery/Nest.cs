namespace DEZidaz.Pet;

/// <summary>
/// The incubating egg. It is the current pet only while the child is in the hatchery; elsewhere the previous pet
/// accompanies the child.
/// </summary>
internal static class Nest
{
    /// <summary>Egg attribute with the ID of the previous pet.</summary>
    private const string FriendKey = "Friend";

    /// <summary>Finds an egg that hasn't hatched yet; null if there is none.</summary>
    public static RaisedPetData? FindEgg() =>
        RaisedPetManager.pCurPetData is { } current && IsEgg(current)
            ? current
            : RaisedPetData.pInactivePets.Find(IsEgg);

    /// <summary>Makes the egg the current pet when the child comes to it.</summary>
    public static void Tend(RaisedPetData egg)
    {
        if (RaisedPetManager.pCurPetData is { } friend && friend != egg)
            egg.SetAttrData(FriendKey, PetTexts.Write(friend.RaisedPetID), DataType.INT);
        egg.SetState(RaisedPetStage.HATCHING);
        egg.SaveData();
        RaisedPetManager.Choose(egg);
    }

    /// <summary>The pet that accompanies the child until the egg has hatched; null if there is no other pet.</summary>
    public static RaisedPetData? FindFriend(RaisedPetData egg)
    {
        var friend = PetTexts.ReadNumber(egg.FindAttrData(FriendKey)?.Value);
        var pets = OwnPets.All.Where(RaisedPetManager.IsPetHatched).ToList();
        return pets.Find(pet => pet.RaisedPetID == friend) ?? pets.LastOrDefault();
    }

    // An egg still "in hand" was created just before the game was quit, and never reached the nest.
    private static bool IsEgg(RaisedPetData pet) => pet.pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING;
}
