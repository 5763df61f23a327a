namespace Zidaz;

/// <summary>What happens to text that doesn't fit: wrapped (horizontally) or cut off (vertically), or allowed to overflow.</summary>
public enum TextOverflow
{
    Fit,
    Overflow,
}
