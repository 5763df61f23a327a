namespace ZVQMiniGames.Chompel.Book;

/// <summary>Scene template of one type of enemy.</summary>
[SceneRecord]
public class EnemyData
{
    public EnemyType _Type;
    public Template _Object;
}
