namespace ZVQMiniGames.Chompel.Book;

/// <summary>Munch settings: the levels of each grade, and the templates of tiles and enemies.</summary>
[SceneRecord]
public class GameDataConfig
{
    /// <summary>One entry for each grade that has boards of its own.</summary>
    public GradeData[] _GradeData;
    public bool _IsSwipeEnabled;
    public TileData[] _TileData;
    public EnemyData[] _EnemyData;
}
