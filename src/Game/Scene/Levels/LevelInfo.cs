namespace DEZidaz;

/// <summary>Layout of one level of a mini-game.</summary>
public class LevelInfo
{
    public string LevelName = "";
    public int LevelDifficulty;
    public List<ObjectProperties> ObjectProperties = [];

    /// <summary>The same list under the name that the files of the lane games use.</summary>
    public List<ObjectProperties> GameObjectProperties
    {
        get => ObjectProperties;
        set => ObjectProperties = value;
    }
}
