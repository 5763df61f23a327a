namespace ZVQMiniGames.Chompel.Book;

/// <summary>The boards of each grade, and what lies on them.</summary>
[SceneRecord]
public class GameDataConfig
{
    /// <summary>In the order of the grades.</summary>
    public GradeData[] _GradeData;
    public bool _IsSwipeEnabled;
    public TileData[] _TileData;
    public EnemyData[] _EnemyData;
}
