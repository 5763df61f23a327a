namespace Zidaz;

/// <summary>How an image fills its rectangle: stretched, nine-slice, repeated, or partly filled like a progress bar.</summary>
public enum ImageKind
{
    Plain,
    Sliced,
    Tiled,
    Filled,
}
