namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class EnemyData
{
    public EnemyType _Type;
    public Template _Object;
}
