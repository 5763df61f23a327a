namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class EnemyLevelData
{
    public EnemyType _Type;
    public float _Probability;
    public float _Speed;
}
