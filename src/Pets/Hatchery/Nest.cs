namespace DEZidaz.Pet;

/// <summary>
/// The egg that is kept warm. It is the child's pet only while the child is with it: everywhere else the one that came
/// along before does so again.
/// </summary>
internal static class Nest
{
    /// <summary>An attribute of the egg: the pet that came along before.</summary>
    private const string FriendKey = "Friend";

    /// <summary>An egg that the child left before it opened; null if there is none.</summary>
    public static RaisedPetData? FindEgg() =>
        RaisedPetManager.pCurPetData is { } current && IsEgg(current)
            ? current
            : RaisedPetData.pInactivePets.Find(IsEgg);

    /// <summary>The child goes to it, for the first time or again.</summary>
    public static void Tend(RaisedPetData egg)
    {
        if (RaisedPetManager.pCurPetData is { } friend && friend != egg)
            egg.SetAttrData(FriendKey, PetTexts.Write(friend.RaisedPetID), DataType.INT);
        egg.SetState(RaisedPetStage.HATCHING);
        egg.SaveData();
        RaisedPetManager.Choose(egg);
    }

    /// <summary>Who comes along meanwhile; null for a child without any other pet.</summary>
    public static RaisedPetData? FindFriend(RaisedPetData egg)
    {
        var friend = PetTexts.ReadNumber(egg.FindAttrData(FriendKey)?.Value);
        var pets = OwnPets.All.Where(RaisedPetManager.IsPetHatched).ToList();
        return pets.Find(pet => pet.RaisedPetID == friend) ?? pets.LastOrDefault();
    }

    // One in the hand was made just before the program ended: it has never been in the nest.
    private static bool IsEgg(RaisedPetData pet) => pet.pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING;
}
