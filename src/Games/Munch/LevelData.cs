namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>To clear before the next level; the question set says how many.</summary>
    public int _NoOfBoards = 1;
    public EnemyLevelData[] _Enemies;

    /// <summary>One tile for each, as far as every free tile can still be reached.</summary>
    public ObstacleLevelData[] _Obstacles;
}
