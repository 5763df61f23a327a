namespace ZVQMiniGames.Chompel.Book;

public enum ControlType
{
    /// <summary>The creature goes to the tapped tile and munches there.</summary>
    Click = 0,

    /// <summary>It follows the way that a finger has drawn, and munches when asked.</summary>
    Drag = 1,
}
