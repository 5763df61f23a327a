namespace DEZidaz;

/// <summary>One playing field.</summary>
public class LevelInfo
{
    public string LevelName = "";
    public int LevelDifficulty;
    public List<ObjectProperties> ObjectProperties = [];

    /// <summary>What files of the lane games call them.</summary>
    public List<ObjectProperties> GameObjectProperties
    {
        get => ObjectProperties;
        set => ObjectProperties = value;
    }
}
