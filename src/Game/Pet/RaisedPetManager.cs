namespace DEZidaz;

/// <summary>The child's pets: none yet, so nobody has to wait for them.</summary>
public class RaisedPetManager : Component
{
    public static bool pIsReady => true;

    public static RaisedPetData? pCurPetData { get; set; }

    public static void Reset() => pCurPetData = null;
}
