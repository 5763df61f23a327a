namespace ZVQMiniGames;

/// <summary>What a part of a hint does with its object.</summary>
public enum HintEffect
{
    Scale,
    Position,
    Blink,
    Activate,
    Deactivate,
    Flash,
}
