namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws cards for measuring and comparing: tally marks, bars, clocks and rulers.</summary>
internal sealed class MeasuringCards(SKCanvas canvas, Ink ink)
{
    /// <summary>Draws tally marks in fives, the fifth across the others.</summary>
    public void Tally(int count)
    {
        using var pen = Ink.Pen(Ink.Dark, 12);
        for (var i = 0; i < count; i++)
        {
            var left = 45 + i / 5 % 2 * 180f;
            var top = 40 + i / 10 * 180f;
            if (i % 5 == 4)
                canvas.DrawLine(left - 14, top + 120, left + 114, top + 20, pen);
            else
                canvas.DrawLine(left + i % 5 * 32, top, left + i % 5 * 32, top + 140, pen);
        }
    }

    /// <summary>Draws a bar of blocks.</summary>
    public void Bar(int height) => Bars(170, (height, Ink.Blue));

    /// <summary>Draws two bars to be compared, such as "9-4".</summary>
    public void Bars(string value)
    {
        var heights = Array.ConvertAll(value.Split('-'), Ink.ParseNumber);
        Bars(100, (heights[0], Ink.Blue), (heights[1], Ink.Yellow));
    }

    /// <summary>Draws bars on a scale from 0 to 10. Few lines are numbered, so that small cards are legible, too.</summary>
    private void Bars(float width, params (int Height, SKColor Color)[] bars)
    {
        const float Step = 34;
        const float Ground = 370;
        const float Between = 30;
        using var gap = Ink.Pen(SKColors.White, 5);
        using var pen = Ink.Pen(Ink.Dark, 7);
        using var thin = Ink.Pen(Ink.Grey, 4);
        for (var i = 0; i <= 10; i++)
        {
            var y = Ground - i * Step;
            canvas.DrawLine(120, y, 390, y, i % 5 == 0 ? pen : thin);
            if (i % 5 == 0)
                ink.Write(
                    canvas,
                    $"{i}",
                    new SKRect(0, Math.Clamp(y - 45, 0, 310), 104, Math.Clamp(y + 45, 90, 400)),
                    Ink.Dark
                );
        }
        var left = 255 - (bars.Length * (width + Between) - Between) / 2;
        foreach (var (height, color) in bars)
        {
            using var fill = Ink.Fill(color);
            canvas.DrawRect(left, Ground - height * Step, width, height * Step, fill);
            for (var i = 1; i < height; i++)
                canvas.DrawLine(left + 2, Ground - i * Step, left + width - 2, Ground - i * Step, gap);
            left += width + Between;
        }
    }

    /// <summary>Draws a clock: "3" is three o'clock, "3.15" a quarter past three.</summary>
    public void Clock(string value)
    {
        var parts = value.Split('.');
        var hour = Ink.ParseNumber(parts[0]);
        var past = parts.Length > 1 ? Ink.ParseNumber(parts[1]) / 60f : 0;
        using var face = Ink.Fill(SKColors.White);
        using var rim = Ink.Pen(Ink.Blue, 16);
        canvas.DrawCircle(200, 200, 180, face);
        canvas.DrawCircle(200, 200, 180, rim);
        for (var i = 1; i <= 12; i++)
        {
            var (x, y) = Hand(i / 12f, 138);
            ink.Write(canvas, $"{i}", new SKRect(x - 30, y - 30, x + 30, y + 30), Ink.Dark);
        }
        Pointer((hour + past) / 12, 76, 18, Ink.Red);
        Pointer(past, 112, 11, Ink.Dark);
        using var middle = Ink.Fill(Ink.Dark);
        canvas.DrawCircle(200, 200, 14, middle);
    }

    /// <summary>Draws a pencil above a ruler that is six inches long.</summary>
    public void Ruler(int length)
    {
        const float Inch = 58;
        const float Start = 26;
        using var wood = Ink.Fill(Ink.Yellow);
        using var pen = Ink.Pen(Ink.Dark, 7);
        canvas.DrawRoundRect(0, 180, 400, 170, 14, 14, wood);
        for (var i = 0; i <= 6; i++)
        {
            var x = Start + i * Inch;
            canvas.DrawLine(x, 184, x, 230, pen);
            ink.Write(canvas, $"{i}", new SKRect(x - 30, 252, x + 30, 324), Ink.Dark);
        }
        DrawPencil(Start, Start + length * Inch);
    }

    /// <summary>Draws a pencil. A short one has a shorter tip, so that it still looks like a pencil.</summary>
    private void DrawPencil(float start, float end)
    {
        const float Top = 106;
        const float Thickness = 62;
        var point = Math.Min(46, (end - start) * .55f);
        using var paint = Ink.Fill(Ink.Red);
        using var wood = Ink.Fill(SKColor.Parse("#F3D3A0"));
        using var lead = Ink.Fill(Ink.Dark);
        canvas.DrawRect(start, Top, end - point - start, Thickness, paint);
        DrawTip(point, wood);
        DrawTip(point * .45f, lead);

        void DrawTip(float length, SKPaint colour)
        {
            var half = Thickness / 2 * length / point;
            using var tip = new SKPathBuilder();
            tip.MoveTo(end - length, Top + Thickness / 2 - half);
            tip.LineTo(end, Top + Thickness / 2);
            tip.LineTo(end - length, Top + Thickness / 2 + half);
            tip.Close();
            using var path = tip.Detach();
            canvas.DrawPath(path, colour);
        }
    }

    private static (float X, float Y) Hand(float turn, float length) =>
        (200 + MathF.Sin(turn * MathF.Tau) * length, 200 - MathF.Cos(turn * MathF.Tau) * length);

    private void Pointer(float turn, float length, float width, SKColor color)
    {
        using var pen = Ink.Pen(color, width);
        var (x, y) = Hand(turn, length);
        canvas.DrawLine(200, 200, x, y, pen);
    }
}
