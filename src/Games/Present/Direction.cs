namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Direction in which the mouse points: to the side, or to a row above or below.</summary>
public enum Direction
{
    None,
    Left,
    Right,
    Up,
    Down,
}
