namespace DEZidaz;

/// <summary>The child's pets: none yet, so nobody has to wait for them.</summary>
public class RaisedPetManager : Component
{
    static RaisedPetManager() => Stage.Resetting += Reset;

    public static bool pIsReady => true;

    /// <summary>The pet that is with the child in this scene.</summary>
    [Living]
    public static RaisedPet? pCurPetInstance { get => field.OrNull(); set; }

    public static RaisedPetData? pCurPetData { get; set; }

    public static void Reset() => (pCurPetInstance, pCurPetData) = (null, null);
}
