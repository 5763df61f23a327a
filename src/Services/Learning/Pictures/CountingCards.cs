namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws cards for counting: dots, groups of things, tens and ones.</summary>
internal sealed class CountingCards(SKCanvas canvas, Ink ink)
{
    private const int MaxInRow = 5;

    /// <summary>Most dots in a circle. More are drawn in rows of three, which can be counted at a glance on small cards, too.</summary>
    private const int MaxRound = 6;

    private const float Radius = 33;
    private const float Step = 75;

    private const float RodWidth = 26;
    private const float RodGap = 8;
    private const float FifthRodGap = 20;

    /// <summary>Draws dots in a pattern such as "x.x/.x./x.x". Without one, draws ten in two rows, and the others below.</summary>
    public void Dots(string? rule, int count)
    {
        var rows = rule?.Split(' ')[^1].Split('/');
        if (rows == null)
        {
            Row(Math.Min(count, 10), 40, Ink.Blue);
            Row(count - 10, 210, Ink.Red);
            return;
        }
        var step = 360f / Math.Max(rows.Length, rows[0].Length);
        var left = 200 - step * rows[0].Length / 2;
        var top = 200 - step * rows.Length / 2;
        using var paint = Ink.Fill(Ink.Blue);
        for (var y = 0; y < rows.Length; y++)
        for (var x = 0; x < rows[y].Length; x++)
            if (rows[y][x] == 'x')
                canvas.DrawCircle(left + step * (x + .5f), top + step * (y + .5f), step * .38f, paint);
    }

    /// <summary>Draws a picture several times, slightly scattered.</summary>
    public void Things(int count, SKImage picture)
    {
        var columns = count switch
        {
            1 => 1,
            <= 4 => 2,
            <= 9 => 3,
            _ => 4,
        };
        var rows = (count + columns - 1) / columns;
        var step = 400f / Math.Max(columns, rows);
        var random = new Random(count);
        using var pixels = SKBitmap.FromImage(picture);
        SKRect whole = Ink.FindBounds(pixels);
        for (var i = 0; i < count; i++)
        {
            var inRow = Math.Min(columns, count - i / columns * columns);
            var x = 200 + (i % columns - (inRow - 1) / 2f) * step;
            var y = 200 + (i / columns - (rows - 1) / 2f) * step;
            var scale = step * .9f / Math.Max(whole.Width, whole.Height);
            var slip = step * .05f;
            x += ((float)random.NextDouble() * 2 - 1) * slip;
            y += ((float)random.NextDouble() * 2 - 1) * slip;
            canvas.DrawImage(
                picture,
                whole,
                SKRect.Create(
                    x - whole.Width * scale / 2,
                    y - whole.Height * scale / 2,
                    whole.Width * scale,
                    whole.Height * scale
                ),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
        }
    }

    /// <summary>Draws a sum such as "2+3": two groups of dots in two colors.</summary>
    public void Sum(string value)
    {
        var numbers = value.Split('+').Select(Ink.ParseNumber).ToArray();
        var plus = (numbers[0] + MaxInRow - 1) / MaxInRow * Step;
        Row(numbers[0], 0, Ink.Blue);
        ink.Write(canvas, "+", new SKRect(150, plus, 250, plus + 80), Ink.Dark);
        Row(numbers[1], plus + 85, Ink.Red);
    }

    /// <summary>Draws a subtraction such as "5-2": five dots, the last two crossed out.</summary>
    public void Left(string value)
    {
        var numbers = value.Split('-').Select(Ink.ParseNumber).ToArray();
        Row(numbers[0], 130, Ink.Blue);
        using var pen = Ink.Pen(Ink.Red, 10);
        for (var i = numbers[0] - numbers[1]; i < numbers[0]; i++)
        {
            var (x, y) = PlaceInRow(i, numbers[0], 130);
            canvas.DrawLine(x - 26, y - 26, x + 26, y + 26, pen);
            canvas.DrawLine(x - 26, y + 26, x + 26, y - 26, pen);
        }
    }

    /// <summary>Draws a product such as "3×2": three rings with two dots each.</summary>
    public void Groups(string value)
    {
        var numbers = value.Split('×').Select(Ink.ParseNumber).ToArray();
        var columns =
            numbers[0] <= 2 ? numbers[0]
            : numbers[0] <= 4 ? 2
            : 3;
        var radius = numbers[0] <= 4 ? 92f : 62f;
        using var ring = Ink.Pen(Ink.Dark, 6);
        using var dot = Ink.Fill(Ink.Blue);
        for (var group = 0; group < numbers[0]; group++)
        {
            var rows = (numbers[0] + columns - 1) / columns;
            var inRow = Math.Min(columns, numbers[0] - group / columns * columns);
            var x = 200 + (group % columns - (inRow - 1) / 2f) * radius * 2.1f;
            var y = 200 + (group / columns - (rows - 1) / 2f) * radius * 2.1f;
            canvas.DrawCircle(x, y, radius, ring);
            for (var i = 0; i < numbers[1]; i++)
            {
                var (right, down) = PlaceInRing(i, numbers[1]);
                canvas.DrawCircle(
                    x + right * radius,
                    y + down * radius,
                    radius * (numbers[1] > MaxRound ? .18f : .22f),
                    dot
                );
            }
        }
    }

    /// <summary>Draws a sum such as "8+5" in a ten frame: two of the red dots fill it up, and three remain below.</summary>
    public void Frame(string value)
    {
        const float Top = 30;
        const float Below = Top + 2 * Step + 30;
        var numbers = value.Split('+').Select(Ink.ParseNumber).ToArray();
        using var line = Ink.Pen(Ink.Dark, 6);
        using var first = Ink.Fill(Ink.Blue);
        using var second = Ink.Fill(Ink.Red);
        var left = 200 - Step * MaxInRow / 2;
        for (var cell = 0; cell < 10; cell++)
            canvas.DrawRect(left + cell % MaxInRow * Step, Top + cell / MaxInRow * Step, Step, Step, line);
        for (var i = 0; i < numbers[0] + numbers[1]; i++)
            canvas.DrawCircle(
                left + (i % MaxInRow + .5f) * Step,
                (i < 10 ? Top : Below - 2 * Step) + (i / MaxInRow + .5f) * Step,
                Radius * .85f,
                i < numbers[0] ? first : second
            );
    }

    /// <summary>Draws a number with a rod for each ten and a small block for each one.</summary>
    public void Tens(int value) => Rods(value, 200 - RodsWidth(value) / 2, Ink.Yellow);

    /// <summary>Draws a sum such as "27+35" with rods and blocks in two colors.</summary>
    public void TensSum(string value)
    {
        const float Sign = 40;
        const float Room = 390;
        var numbers = value.Split('+').Select(Ink.ParseNumber).ToArray();
        var width = RodsWidth(numbers[0]) + Sign + RodsWidth(numbers[1]);
        // Many rods become narrower, but not shorter.
        canvas.Scale(Math.Min(Room / width, 1), 1, 200, 200);
        var left = 200 - width / 2;
        Rods(numbers[0], left, Ink.Yellow);
        left += RodsWidth(numbers[0]);
        ink.Write(canvas, "+", new SKRect(left + 4, 160, left + Sign - 4, 240), Ink.Dark);
        Rods(numbers[1], left + Sign, Ink.Blue);
    }

    /// <summary>Draws tens and ones from the left. They have the same size on all cards, so eighty is twice as much as forty.</summary>
    private void Rods(int value, float left, SKColor color)
    {
        const float Ground = 385;
        const float One = 37;
        const float OneGap = 9;
        using var edge = Ink.Pen(Ink.Dark, 5);
        using var notch = Ink.Pen(Ink.Dark.WithAlpha(90), 3);
        using var fill = Ink.Fill(color);
        for (var i = 0; i < value / 10; i++)
        {
            var x = left + PlaceOfRod(i);
            Piece(x, Ground, One * 10);
            for (var part = 1; part < 10; part++)
                canvas.DrawLine(x, Ground - part * One, x + RodWidth, Ground - part * One, notch);
        }
        for (var i = 0; i < value % 10; i++)
            Piece(left + PlaceOfRod(value / 10 + i / MaxInRow), Ground - i % MaxInRow * (One + OneGap), One);

        void Piece(float x, float y, float high)
        {
            canvas.DrawRoundRect(x, y - high, RodWidth, high, 6, 6, fill);
            canvas.DrawRoundRect(x, y - high, RodWidth, high, 6, 6, edge);
        }
    }

    private static float RodsWidth(int value) => PlaceOfRod(value / 10 + (value % 10 + 4) / MaxInRow - 1) + RodWidth;

    /// <summary>Place of a column from the left. A wider gap after every fifth makes them easier to count.</summary>
    private static float PlaceOfRod(int column) =>
        column * (RodWidth + RodGap) + column / MaxInRow * (FifthRodGap - RodGap);

    /// <summary>Position of a dot, relative to the center of a ring with radius 1.</summary>
    private static (float X, float Y) PlaceInRing(int index, int count)
    {
        if (count > MaxRound)
            return ((index % 3 - 1) * .5f, (index / 3 - 1) * .5f);
        var (down, right) = MathF.SinCos(MathF.Tau * index / count - MathF.PI / 2);
        return (right * .62f, down * .62f);
    }

    /// <summary>Position of a dot in rows of five, centered on the card.</summary>
    private static (float X, float Y) PlaceInRow(int index, int count, float top) =>
        (
            200 + (index % MaxInRow - (Math.Min(count, MaxInRow) - 1) / 2f) * Step,
            top + Radius + index / MaxInRow * Step
        );

    private void Row(int count, float top, SKColor color)
    {
        using var paint = Ink.Fill(color);
        for (var i = 0; i < count; i++)
        {
            var (x, y) = PlaceInRow(i, count, top);
            canvas.DrawCircle(x, y, Radius, paint);
        }
    }
}
