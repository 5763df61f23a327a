namespace DEZidaz;

/// <summary>One playing field.</summary>
public class LevelInfo
{
    public string LevelName = "";
    public int LevelDifficulty;
    public List<ObjectProperties> ObjectProperties = [];

    /// <summary>The same list, as the files of the lane games call it.</summary>
    public List<ObjectProperties> GameObjectProperties
    {
        get => ObjectProperties;
        set => ObjectProperties = value;
    }
}
