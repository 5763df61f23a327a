namespace Zidaz;

/// <summary>Cache key for the appearance of a sprite or texture: size in sixteenths of a pixel, tint, visible part and kind of drawing.</summary>
internal readonly record struct ImageCacheKey(int Width, int Height, uint Tint, Rect Part, ImageKind Kind);
