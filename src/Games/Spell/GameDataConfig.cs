namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Spell settings: the boards of each grade, and the templates of what lies on the tiles.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GradeData[] _GradeData;
    public TileData[] _TileData;
}
