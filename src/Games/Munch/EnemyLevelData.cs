namespace ZVQMiniGames.Chompel.Book;

/// <summary>How likely a type of enemy is on a level, and how fast it moves.</summary>
[SceneRecord]
public class EnemyLevelData
{
    public EnemyType _Type;
    public float _Probability;
    public float _Speed;
}
