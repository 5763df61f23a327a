namespace Zidaz;

/// <summary>How a sprite or texture is shown: its size in sixteenths of a pixel, its tint, and which part of it in which way.</summary>
internal readonly record struct StillLook(int Width, int Height, uint Tint, Rect Part, ImageKind Kind);
