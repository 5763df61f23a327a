namespace ZVQMiniGames.Chompel.Book;

/// <summary>Munch settings for one level: its boards, enemies and obstacles.</summary>
[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>Boards to clear before the next level; set to the number of questions when they are loaded.</summary>
    public int _NoOfBoards = 1;
    public EnemyLevelData[] _Enemies;

    /// <summary>Each obstacle takes one tile where it cuts off no other; it is left out if there is none.</summary>
    public ObstacleLevelData[] _Obstacles;
}
