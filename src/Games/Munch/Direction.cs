namespace ZVQMiniGames.Chompel.Book;

public enum Direction
{
    LEFT = 0,
    RIGHT = 1,
    UP = 2,
    DOWN = 3,
    ENTER = 4,
    NONE = 5,
}
