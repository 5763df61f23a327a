namespace DEZidaz;

/// <summary>Where every game comes back to. As long as there is no lesson map, that is the village.</summary>
public class Map : Component
{
    /// <summary>A game was played to its end.</summary>
    public static void OnGameComplete() => GoHome();

    /// <summary>A game was left.</summary>
    public static void OnGameExit() => GoHome();

    private static void GoHome() => ResourceManager.LoadLevel(GameConfig.GetKeyData("MainMenuScene") ?? "MainMenuZVQ");
}
