namespace DEZidaz.Graphics;

/// <summary>Flood fill of an area that is enclosed by dark lines.</summary>
public partial class Bitmap
{
    private const int Open = 0;
    private const int Filled = 1;
    private const int Border = -1;

    /// <summary>
    /// Fills the connected area around a point with the tiled pixels of a source. The fill stops wherever the red channel of the outline is
    /// below the tolerance; feathering extends it by one pixel into the soft edge of the line.
    /// </summary>
    public void FloodFill(
        Bitmap source,
        Bitmap outline,
        int x,
        int y,
        Rect boundingRect,
        float borderTolerance,
        bool feather
    )
    {
        if (x < 0 || y < 0 || x >= _Width || y >= _Height)
            return;
        // The borders are determined row by row first: the fill runs along columns, where each color lookup would miss the cache.
        var mask = new sbyte[_Width * _Height];
        for (var row = 0; row < _Height; row++)
        for (var column = 0; column < _Width; column++)
            if (IsLine(outline, column, row, boundingRect, borderTolerance))
                mask[row * _Width + column] = Border;
        FillMask(mask, x, y);
        Pour(source, mask, feather);
        Apply(false);
    }

    /// <summary>True if a pixel is outside the bounds, already filled, or part of a line.</summary>
    public static bool IsBorder(
        int[] mask,
        Bitmap outline,
        int x,
        int y,
        int maskWidth,
        Rect boundingRect,
        float borderTolerance
    ) => mask[x + y * maskWidth] > 0 || IsLine(outline, x, y, boundingRect, borderTolerance);

    private static bool IsLine(Bitmap outline, int x, int y, Rect bounds, float tolerance) =>
        bounds.Width > 0 && !bounds.Contains(new Vector2(x, y))
        || outline._Colors[x + y * outline._Width].R < tolerance;

    private void FillMask(sbyte[] mask, int x, int y)
    {
        var stack = new Stack<Point>();
        stack.Push(new Point(x, y));
        while (stack.TryPop(out var point))
        {
            var row = point.y;
            while (row >= 0 && mask[row * _Width + point.x] == Open)
                row--;
            var isLeftSeeded = false;
            var isRightSeeded = false;
            for (row++; row < _Height && mask[row * _Width + point.x] == Open; row++)
            {
                mask[row * _Width + point.x] = Filled;
                isLeftSeeded = Seed(point.x - 1, row, isLeftSeeded);
                isRightSeeded = Seed(point.x + 1, row, isRightSeeded);
            }
        }

        bool Seed(int column, int row, bool isSeeded)
        {
            if (column < 0 || column >= _Width || mask[row * _Width + column] != Open)
                return false;
            if (!isSeeded)
                stack.Push(new Point(column, row));
            return true;
        }
    }

    private void Pour(Bitmap source, sbyte[] mask, bool feather)
    {
        for (int y = 0, i = 0; y < _Height; y++)
        {
            var tile = y % source._Height * source._Width;
            for (var x = 0; x < _Width; x++, i++)
            {
                var isFilled =
                    mask[i] == Filled
                    || feather
                        && (
                            x > 0 && mask[i - 1] == Filled
                            || x < _Width - 1 && mask[i + 1] == Filled
                            || y > 0 && mask[i - _Width] == Filled
                            || y < _Height - 1 && mask[i + _Width] == Filled
                        );
                if (isFilled)
                    _Colors[i] = source._Colors[tile + x % source._Width];
            }
        }
    }
}
