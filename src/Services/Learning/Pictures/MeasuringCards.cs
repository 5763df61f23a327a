namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Cards to measure and compare on: marks, bars, clocks, rulers.</summary>
internal sealed class MeasuringCards(SKCanvas canvas, Ink ink)
{
    /// <summary>In fives, the fifth mark across.</summary>
    public void Tally(int count)
    {
        using var pen = Ink.Pen(Ink.Dark, 12);
        for (var i = 0; i < count; i++)
        {
            var (left, top) = (45 + i / 5 % 2 * 180f, 40 + i / 10 * 180f);
            if (i % 5 == 4) canvas.DrawLine(left - 14, top + 120, left + 114, top + 20, pen);
            else canvas.DrawLine(left + i % 5 * 32, top, left + i % 5 * 32, top + 140, pen);
        }
    }

    /// <summary>One bar beside a scale from 0 to 10.</summary>
    public void Bar(int height)
    {
        using var fill = Ink.Fill(Ink.Blue);
        using var pen = Ink.Pen(Ink.Dark, 5);
        for (var i = 0; i <= 10; i++)
        {
            var y = 370 - i * 34;
            canvas.DrawLine(88, y, 330, y, i == 0 ? pen : Thin());
            ink.Write(canvas, $"{i}", new SKRect(30, y - 15, 76, y + 15), Ink.Dark);
        }
        canvas.DrawRect(150, 370 - height * 34, 120, height * 34, fill);
        canvas.DrawLine(88, 30, 88, 370, pen);
    }

    /// <summary>"3" is three o'clock, "3.30" half past three.</summary>
    public void Clock(string value)
    {
        var isHalf = value.EndsWith(".30", StringComparison.Ordinal);
        var hour = Ink.Number(value.Split('.')[0]);
        using var face = Ink.Fill(SKColors.White);
        using var rim = Ink.Pen(Ink.Blue, 16);
        canvas.DrawCircle(200, 200, 180, face);
        canvas.DrawCircle(200, 200, 180, rim);
        for (var i = 1; i <= 12; i++)
        {
            var (x, y) = Hand(i / 12f, 142);
            ink.Write(canvas, $"{i}", new SKRect(x - 26, y - 22, x + 26, y + 22), Ink.Dark);
        }
        Pointer((hour + (isHalf ? .5f : 0)) / 12, 76, 18, Ink.Red);
        Pointer(isHalf ? .5f : 0, 112, 11, Ink.Dark);
        using var middle = Ink.Fill(Ink.Dark);
        canvas.DrawCircle(200, 200, 14, middle);
    }

    /// <summary>A pencil beside a ruler with inches.</summary>
    public void Ruler(int length)
    {
        const float Inch = 34;
        using var wood = Ink.Fill(Ink.Yellow);
        using var pencil = Ink.Fill(Ink.Red);
        using var tip = Ink.Fill(Ink.Dark);
        using var pen = Ink.Pen(Ink.Dark, 4);
        canvas.DrawRoundRect(12, 210, 376, 90, 8, 8, wood);
        for (var i = 0; i <= 10; i++)
        {
            var x = 30 + i * Inch;
            canvas.DrawLine(x, 212, x, 242, pen);
            ink.Write(canvas, $"{i}", new SKRect(x - 15, 250, x + 15, 288), Ink.Dark);
        }
        var end = 30 + length * Inch;
        canvas.DrawRect(30, 150, Math.Max(end - 60, 4), 44, pencil);
        using var point = new SKPath();
        point.MoveTo(Math.Max(end - 30, 34), 150);
        point.LineTo(end, 172);
        point.LineTo(Math.Max(end - 30, 34), 194);
        point.Close();
        canvas.DrawPath(point, tip);
    }

    private static SKPaint Thin() => Ink.Pen(Ink.Grey, 3);

    private static (float X, float Y) Hand(float turn, float length) => (200 + MathF.Sin(turn * MathF.Tau) * length, 200 - MathF.Cos(turn * MathF.Tau) * length);

    private void Pointer(float turn, float length, float width, SKColor color)
    {
        using var pen = Ink.Pen(color, width);
        var (x, y) = Hand(turn, length);
        canvas.DrawLine(200, 200, x, y, pen);
    }
}
