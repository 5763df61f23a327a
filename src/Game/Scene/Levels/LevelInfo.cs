namespace DEZidaz;

/// <summary>One playing field.</summary>
public class LevelInfo
{
    public string LevelName = "";
    public int LevelDifficulty;
    public List<ObjectProperties> ObjectProperties = [];
}
