namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class GameDataConfig
{
    public GradeData[] _GradeData;
    public TileData[] _TileData;
}
