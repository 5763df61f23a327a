namespace DEZidaz.Pet;

/// <summary>Scene navigation by the keys of the game's configuration.</summary>
internal static class Ways
{
    /// <summary>
    /// Loads the scene with this key, or the main menu if there is no such scene. Does nothing without a key.
    /// </summary>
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
