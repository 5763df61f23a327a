namespace ZVQMiniGames.Chompel.Book;

public enum EnemyType
{
    BUG = 0,
    VACUUM = 1,
}
