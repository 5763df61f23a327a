namespace ZVQMiniGames;

/// <summary>Effects that a part of a hint can have on its object.</summary>
public enum HintEffect
{
    Scale,
    Position,
    Blink,
    Activate,
    Deactivate,
    Flash,
}
