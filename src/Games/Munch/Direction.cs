namespace ZVQMiniGames.Chompel.Book;

/// <summary>Direction of movement on the board.</summary>
public enum Direction
{
    LEFT = 0,
    RIGHT = 1,
    UP = 2,
    DOWN = 3,
    ENTER = 4,
    NONE = 5,
}
