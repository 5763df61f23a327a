/*
 * BlitTo settles the source and target rectangles, then has the matching ClipRects method cut them
 * to both bitmaps before a pixel is touched. Equal sizes go to Copy, different ones to Stretch or
 * Tile, depending on mRepeatMode. These three compute array indices without checking them, so they
 * rely on the clipping: a column too far right would land in the next row. Each pixel they draw
 * passes through BlendColors, which combines it with the one already in the target.
 */
namespace DEZidaz.Graphics;

/// <summary>Blitting: draws a bitmap onto another one, as it is, stretched or tiled.</summary>
public partial class Bitmap
{
    /// <summary>
    /// Turns a sum of three channels into their mean. It is slightly less than 1/3, so white gives
    /// .999999 and the mean doesn't exceed 1.
    /// </summary>
    private const float Third = .333333f;
    private const float BrightnessThird = .33333f;

    // Brightness of the target up to which an overlay is invisible.
    private const float Dark = .5f;

    // Brightness of the target from which an overlay is fully visible.
    private const float Bright = .66f;

    // Difference between both, over which the overlay fades in.
    private const float Between = .16f;

    /// <summary>
    /// Alpha and color are chosen by two separate modes. The alpha is computed first and then put
    /// into whatever the color mode returns; only a dark target under OVERLAY keeps its own alpha.
    /// </summary>
    public Color BlendColors(Color source, Color destination)
    {
        // Modes without a case of their own, such as REPLACE, take the alpha of the source.
        // FROMCOLOR uses the mean of the channels: (.2, .4, .6) gives about .4, and
        // FROMCOLORINVERSE about .6.
        var alpha = mAlphaBlendMode switch
        {
            BlendOp.NONE => destination.A,
            BlendOp.ADD => Math.Min(source.A + destination.A, 1),
            BlendOp.MULTIPLY => source.A * destination.A,
            BlendOp.FROMCONSTANT => mConstant.A,
            BlendOp.INVERSE => 1 - source.A,
            BlendOp.FROMCOLOR => (source.R + source.G + source.B) * Third,
            BlendOp.FROMCOLORINVERSE => 1 - (source.R + source.G + source.B) * Third,
            _ => source.A,
        };
        switch (mColorBlendMode)
        {
            case BlendOp.NONE:
                return destination with { A = alpha };
            case BlendOp.ADD:
                return new Color(
                    Math.Min(source.R + destination.R, 1),
                    Math.Min(source.G + destination.G, 1),
                    Math.Min(source.B + destination.B, 1),
                    alpha
                );
            // The product covers the alpha channel, too, so WithAlpha has to come last to put in
            // the alpha chosen above.
            case BlendOp.MULTIPLY:
                return (source * destination).WithAlpha(alpha);
            case BlendOp.FROMCONSTANT:
                return mConstant with { A = alpha };
            case BlendOp.INVERSE:
                return new Color(1 - source.R, 1 - source.G, 1 - source.B, alpha);
            case BlendOp.FROMALPHA:
                return new Color(source.A, source.A, source.A, alpha);
            // Weighs both colors by the source alpha: at .25, a red of 1 over a red of 0 gives
            // .25. The alpha that is stored still comes from the alpha mode.
            case BlendOp.USEALPHA:
                return (source * source.A + destination * (1 - source.A)).WithAlpha(alpha);
            case BlendOp.OVERLAY:
                return Overlay(source, destination, alpha);
            default:
                return source with { A = alpha };
        }
    }

    /// <summary>Draws the whole bitmap, with its first pixel at a position in the other one.</summary>
    public void BlitTo(Bitmap dst, int dx, int dy) =>
        BlitTo(dst, new Rect(0, 0, _Width, _Height), new Rect(dx, dy, _Width, _Height));

    /// <summary>Draws a part into the pixels, not the texture, of another bitmap. Sizes of 0: the whole source, no scaling.</summary>
    public void BlitTo(Bitmap dst, Rect srcRect, Rect dstRect)
    {
        var xs = (int)srcRect.X;
        var ys = (int)srcRect.Y;
        var ws = (int)srcRect.Width;
        var hs = (int)srcRect.Height;
        var xd = (int)dstRect.X;
        var yd = (int)dstRect.Y;
        var wd = (int)dstRect.Width;
        var hd = (int)dstRect.Height;
        // Zeros must be replaced before clipping, which divides by the source size, and the source
        // sizes come first because the target sizes fall back on them.
        if (ws == 0)
            ws = _Width;
        if (hs == 0)
            hs = _Height;
        if (wd == 0)
            wd = ws;
        if (hd == 0)
            hd = hs;
        // Without scaling there is nothing to repeat, so equal sizes are copied in each repeat
        // mode.
        if (ws == wd && hs == hd)
        {
            if (
                !ClipRectsFast(ref xs, ref ys, ref ws, ref hs, ref xd, ref yd, _Width, _Height, dst._Width, dst._Height)
            )
                Copy(dst, xs, ys, ws, hs, xd, yd);
        }
        else if (mRepeatMode == RepeatMode.STAMP)
        {
            // Clipping rounds sizes down, so a thin strip may end up with a height of 0; it is
            // skipped before Stretch divides by it. A width of 0 needs no test, as the loop over
            // the columns then does nothing.
            if (
                !ClipRectsStretch(
                    ref xs,
                    ref ys,
                    ref ws,
                    ref hs,
                    ref xd,
                    ref yd,
                    ref wd,
                    ref hd,
                    _Width,
                    _Height,
                    dst._Width,
                    dst._Height
                )
                && hd >= 1
            )
                Stretch(dst, xs, ys, ws, hs, xd, yd, wd, hd);
        }
        else if (mRepeatMode is RepeatMode.REPEAT or RepeatMode.ALIGNEDREPEAT)
        {
            if (
                !ClipRectsRepeat(
                    ref xs,
                    ref ys,
                    ref ws,
                    ref hs,
                    ref xd,
                    ref yd,
                    ref wd,
                    ref hd,
                    _Width,
                    _Height,
                    dst._Width,
                    dst._Height
                )
                && hd >= 1
            )
                Tile(dst, ws, hs, xd, yd, wd, hd);
        }
    }

    /// <summary>Clips two rectangles of the same size to their bitmaps. Returns true if nothing is left to draw.</summary>
    public static bool ClipRectsFast(
        ref int xs,
        ref int ys,
        ref int w,
        ref int h,
        ref int xd,
        ref int yd,
        int srcWidth,
        int srcHeight,
        int dstWidth,
        int dstHeight
    )
    {
        // Rectangles that merely touch an edge pass this test. Clipping then leaves them a size of
        // 0 or less, for which the loops in Copy don't run.
        if (
            xs > srcWidth
            || ys > srcHeight
            || xs + w < 0
            || ys + h < 0
            || xd > dstWidth
            || yd > dstHeight
            || xd + w < 0
            || yd + h < 0
        )
            return true;
        Clip(ref xs, ref w, ref xd, srcWidth, dstWidth);
        Clip(ref ys, ref h, ref yd, srcHeight, dstHeight);
        return false;

        static void Clip(ref int source, ref int size, ref int target, int sourceSize, int targetSize)
        {
            // Cutting the start of one side moves the start of the other by the same amount:
            // source -2, size 10, target 5 become 0, 8 and 7.
            if (source < 0)
            {
                target -= source;
                size += source;
                source = 0;
            }
            if (source + size > sourceSize)
                size = sourceSize - source;
            if (target + size > targetSize)
                size = targetSize - target;
            // The same in the other direction: target -3 with source 0 and size 10 gives target 0,
            // source 3 and size 7.
            if (target < 0)
            {
                source -= target;
                size += target;
                target = 0;
            }
        }
    }

    /// <summary>Clips the rectangles for a stretched source. Returns true if nothing is left to draw.</summary>
    public static bool ClipRectsStretch(
        ref int xs,
        ref int ys,
        ref int ws,
        ref int hs,
        ref int xd,
        ref int yd,
        ref int wd,
        ref int hd,
        int srcWidth,
        int srcHeight,
        int dstWidth,
        int dstHeight
    )
    {
        if (IsOutside(xs, ys, ws, hs, xd, yd, wd, hd, srcWidth, srcHeight, dstWidth, dstHeight))
            return true;
        Clip(ref xs, ref ws, ref xd, ref wd, srcWidth, dstWidth);
        Clip(ref ys, ref hs, ref yd, ref hd, srcHeight, dstHeight);
        return false;

        static void Clip(
            ref int source,
            ref int size,
            ref int target,
            ref int targetSize,
            int sourceLimit,
            int targetLimit
        )
        {
            // Calculated in floats, since a cut of one target pixel may be a fraction of a source
            // pixel; rounding at each step would distort the scale.
            float s = source;
            float n = size;
            float d = target;
            float m = targetSize;
            // Target pixels per source pixel, taken before any cut so that all cuts keep the same
            // proportion. The source size must not be 0.
            var scale = m / n;
            if (s < 0)
            {
                d -= scale * s;
                m += scale * s;
                n += s;
                s = 0;
            }
            // With a scale of 2, source 8, size 4 and limit 10, 2 source pixels are too many: the
            // source size drops to 2 and the target size from 8 to 4.
            if (s + n - sourceLimit is > 0 and var over)
            {
                m -= scale * over;
                n -= over;
            }
            if (d + m - targetLimit is > 0 and var beyond)
            {
                n -= beyond / scale;
                m -= beyond;
            }
            // With a scale of 2 and a target of -4, the source starts 2 pixels later and loses 2,
            // while the target loses 4 and starts at 0.
            if (d < 0)
            {
                s -= d / scale;
                n += d / scale;
                m += d;
                d = 0;
            }
            source = (int)s;
            size = (int)n;
            target = (int)d;
            targetSize = (int)m;
        }
    }

    /// <summary>Clips the rectangles for a tiled source. Returns true if nothing is left to draw.</summary>
    public static bool ClipRectsRepeat(
        ref int xs,
        ref int ys,
        ref int ws,
        ref int hs,
        ref int xd,
        ref int yd,
        ref int wd,
        ref int hd,
        int srcWidth,
        int srcHeight,
        int dstWidth,
        int dstHeight
    )
    {
        if (IsOutside(xs, ys, ws, hs, xd, yd, wd, hd, srcWidth, srcHeight, dstWidth, dstHeight))
            return true;
        // Only the target rectangle is cut to size. The source size stays, because it is the
        // period of the pattern and not an area that maps onto the target.
        xs = Math.Max(xs, 0);
        ys = Math.Max(ys, 0);
        Clip(ref xd, ref wd, dstWidth);
        Clip(ref yd, ref hd, dstHeight);
        return false;

        static void Clip(ref int target, ref int size, int limit)
        {
            // Zero or negative: the part that hangs over the start. Target -5 with size 20 and
            // limit 10 becomes target 0 with size 15, then 10.
            var before = Math.Min(target, 0);
            target = Math.Max(target, 0);
            size += before;
            if (target + size > limit)
                size = limit - target;
        }
    }

    /// <summary>
    /// Stricter than the test in ClipRectsFast: rectangles that only touch an edge count as
    /// outside.
    /// </summary>
    private static bool IsOutside(
        int xs,
        int ys,
        int ws,
        int hs,
        int xd,
        int yd,
        int wd,
        int hd,
        int srcWidth,
        int srcHeight,
        int dstWidth,
        int dstHeight
    ) =>
        xs >= srcWidth
        || ys >= srcHeight
        || xs + ws <= 0
        || ys + hs <= 0
        || xd >= dstWidth
        || yd >= dstHeight
        || xd + wd <= 0
        || yd + hd <= 0;

    /// <summary>
    /// Lightens the target by the source, but only where the target is bright enough, so that dark
    /// lines stay untouched.
    /// </summary>
    private static Color Overlay(Color source, Color destination, float alpha)
    {
        var brightness = (destination.R + destination.G + destination.B) * BrightnessThird;
        if (brightness <= Dark)
            return destination;
        // Inverts, multiplies and inverts again, which never darkens channels from 0 to 1: .5 over
        // .6 gives 1 - .5 * .4 = .8.
        var screen = Color.White - (Color.White - source) * (Color.White - destination);
        // The weight runs from 0 at Dark to 1 at Bright, e.g. .5 at a brightness of .58. Between
        // must remain the difference of the two, or a visible step appears at Bright.
        return (
            brightness >= Bright ? screen : Color.Lerp(destination, screen, (brightness - Dark) / Between)
        ).WithAlpha(alpha);
    }

    private void Copy(Bitmap dst, int xs, int ys, int width, int height, int xd, int yd)
    {
        for (var row = 0; row < height; row++)
        {
            // Rows are found by the width of the bitmap they belong to, as source and target may
            // differ in width.
            var from = (ys + row) * _Width + xs;
            var to = (yd + row) * dst._Width + xd;
            for (var i = 0; i < width; i++)
                dst._Colors[to + i] = BlendColors(_Colors[from + i], dst._Colors[to + i]);
        }
    }

    private void Stretch(Bitmap dst, int xs, int ys, int ws, int hs, int xd, int yd, int wd, int hd)
    {
        // Clipping may leave less than one pixel of a stretched source.
        ws = Math.Max(ws, 1);
        hs = Math.Max(hs, 1);
        // Source pixels per target pixel; the position is cut to a whole number, without
        // smoothing. From 4 to 8 pixels the step is .5 and the columns are 0, 0, 1, 1, 2, 2, 3, 3.
        var stepX = ws / (float)wd;
        var stepY = hs / (float)hd;
        var y = (float)ys;
        for (var row = 0; row < hd; row++, y += stepY)
        {
            // The steps add up rounding errors, so row and column are limited to the last one of
            // the source rectangle.
            var start = Math.Min((int)y, ys + hs - 1) * _Width + xs;
            var to = (yd + row) * dst._Width + xd;
            var x = 0f;
            for (var i = 0; i < wd; i++, x += stepX)
                dst._Colors[to + i] = BlendColors(_Colors[start + Math.Min((int)x, ws - 1)], dst._Colors[to + i]);
        }
    }

    private void Tile(Bitmap dst, int ws, int hs, int xd, int yd, int wd, int hd)
    {
        var isAligned = mRepeatMode == RepeatMode.ALIGNEDREPEAT;
        // Aligned tiles are anchored at the target's origin, so areas drawn separately fit
        // together: with a tile width of 8, column 19 starts at tile column 3. Otherwise the
        // pattern starts at the corner of the clipped area. Clipping has made xd and yd
        // non-negative, which the remainder needs to be a valid index.
        var (firstColumn, tileRow) = isAligned ? (xd % ws, yd % hs) : (0, 0);
        for (var row = 0; row < hd; row++, tileRow++)
        {
            // Testing for equality is enough, as the start lies below the tile size and grows by
            // 1.
            if (tileRow == hs)
                tileRow = 0;
            var to = (yd + row) * dst._Width + xd;
            for (int i = 0, column = firstColumn; i < wd; i++, column++)
            {
                if (column == ws)
                    column = 0;
                dst._Colors[to + i] = BlendColors(_Colors[tileRow * ws + column], dst._Colors[to + i]);
            }
        }
    }
}
