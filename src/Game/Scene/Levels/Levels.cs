namespace DEZidaz;

/// <summary>Contents of a level file.</summary>
public class Levels
{
    public List<LevelInfo> LevelList = [];
}
