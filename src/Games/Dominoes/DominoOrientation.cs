namespace ZVQMiniGames.Dominoes;

/// <summary>Direction of a slot on the board.</summary>
public enum DominoOrientation
{
    Horizontal,
    Vertical,
}
