namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Where the mouse points on a board of rows and columns, counted from the top left.</summary>
public enum Direction
{
    None,
    Left,
    Right,
    Up,
    Down,
}
