namespace DEZidaz;

/// <summary>What the child owns: nothing yet.</summary>
public class CommonInventoryData
{
    static CommonInventoryData() => Stage.Resetting += Reset;

    public static bool pIsReady { get; private set; }

    public static void Init() => pIsReady = true;

    public static void Reset() => pIsReady = false;
}
