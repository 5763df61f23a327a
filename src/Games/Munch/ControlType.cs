namespace ZVQMiniGames.Chompel.Book;

/// <summary>How the child steers the creature.</summary>
public enum ControlType
{
    /// <summary>The creature goes to the tapped tile and munches there.</summary>
    Click = 0,

    /// <summary>The creature follows the path that a finger has drawn, and munches when the button is pressed.</summary>
    Drag = 1,
}
