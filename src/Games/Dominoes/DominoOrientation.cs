namespace ZVQMiniGames.Dominoes;

/// <summary>Which way a slot of the board lies.</summary>
public enum DominoOrientation
{
    Horizontal,
    Vertical,
}
