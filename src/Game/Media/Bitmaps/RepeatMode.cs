namespace DEZidaz.Graphics;

/// <summary>How a bitmap fills a rectangle of another size.</summary>
public enum RepeatMode
{
    /// <summary>Stretched.</summary>
    STAMP = 0,

    /// <summary>Tiled from the rectangle's corner.</summary>
    REPEAT = 1,

    /// <summary>Tiled from the corner of the bitmap below, so that neighbouring strokes fit.</summary>
    ALIGNEDREPEAT = 2,
}
