namespace DEZidaz;

/// <summary>A level file.</summary>
public class Levels
{
    public List<LevelInfo> LevelList = [];
}
