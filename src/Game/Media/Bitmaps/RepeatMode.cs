namespace DEZidaz.Graphics;

/// <summary>How a bitmap fills a rectangle of another size.</summary>
public enum RepeatMode
{
    /// <summary>Stretched.</summary>
    STAMP = 0,

    /// <summary>Tiled from the rectangle's corner.</summary>
    REPEAT = 1,

    /// <summary>Tiled from the corner of the target bitmap, so that neighboring strokes line up.</summary>
    ALIGNEDREPEAT = 2,
}
