namespace Zidaz;

/// <summary>What doesn't fit wraps (across) or is cut (downwards), or overflows.</summary>
public enum TextOverflow
{
    Fit,
    Overflow,
}
