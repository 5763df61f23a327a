namespace DEZidaz;

/// <summary>Where the child was last.</summary>
public static class UserState
{
    private static string? mSavedScene;

    static UserState() => Stage.Resetting += () => (pIsReady, mSavedScene) = (false, null);

    public static bool pIsReady { get; private set; }

    public static void Init(bool inForce) => pIsReady = true;

    public static string? GetSavedScene() => mSavedScene;

    public static void SaveScene(string inScene) => mSavedScene = inScene;
}
