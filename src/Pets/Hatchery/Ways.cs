namespace DEZidaz.Pet;

/// <summary>From scene to scene, by the names that the game's configuration gives them.</summary>
internal static class Ways
{
    /// <summary>Without a key it stays; to a place that isn't built yet leads the way home.</summary>
    public static void Go(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return;
        if (GameConfig.GetKeyData(key) is { } level && Library.HasScene(level))
            ResourceManager.LoadLevel(level);
        else
            GameUtilities.LoadMainMenu();
    }
}
