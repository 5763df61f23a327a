namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class GradeData
{
    public Grade _Grade;
    public LevelData[] _LevelData;

    /// <summary>At the start of each board.</summary>
    public int _Lives = 3;
}
