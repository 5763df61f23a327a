namespace DEZidaz.Pet;

/// <summary>The child's pets: none yet, so nobody has to wait for them.</summary>
public class RaisedPetManager : Component
{
    /// <summary>The login and each level load them, the logout forgets them.</summary>
    public static readonly Belonging Belonging = new("RaisedPetManager", () => { }, () => pIsReady, Reset);

    public static bool pIsReady => true;

    /// <summary>The pet that is with the child in this scene.</summary>
    public static RaisedPet? pCurPetInstance { get => Companion.pCurrent as RaisedPet; set => Companion.pCurrent = value; }

    public static RaisedPetData? pCurPetData { get => Companion.pOwned as RaisedPetData; set => Companion.pOwned = value; }

    public static void Reset() => (pCurPetInstance, pCurPetData) = (null, null);
}
