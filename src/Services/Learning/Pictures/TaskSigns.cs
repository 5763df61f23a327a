namespace Zidaz.Services;

using SkiaSharp;

/// <summary>
/// Draws signs for what to do with a row, or what to find. They must not look like items, or children take them for the question.
/// </summary>
/// <remarks>Something is sought where a sign is blue: "sign:9!" after "sign:2" means more.</remarks>
internal sealed class TaskSigns(SKCanvas canvas, Ink ink)
{
    private static readonly SKColor Paper = SKColor.Parse("#DCE9FA");
    private static readonly SKColor Edge = SKColor.Parse("#7FA8E0");

    private static readonly SKRoundRect Card = new(new SKRect(30, 30, 370, 370), 70);
    private static readonly SKRoundRect Post = new(new SKRect(120, 10, 280, 390), 60);
    private static readonly SKRoundRect Log = new(new SKRect(10, 230, 390, 390), 60);
    private static readonly SKRoundRect Long = new(new SKRect(20, 65, 380, 175), 40);
    private static readonly SKRoundRect Short = new(new SKRect(20, 225, 160, 335), 40);

    public void Draw(string sign)
    {
        var isMeant = sign.EndsWith('!');
        sign = sign.TrimEnd('!');
        using var paper = Ink.Fill(isMeant ? Ink.Blue : Paper);
        using var edge = Ink.Pen(Edge, 20);
        switch (sign)
        {
            case "card":
                Draw(Card);
                break;
            case "post":
                Draw(Post);
                break;
            case "log":
                Draw(Log);
                break;
            case "long" or "short":
                Draw(Long);
                Draw(Short);
                using (var meant = Ink.Fill(Ink.Blue))
                    canvas.DrawRoundRect(sign == "long" ? Long : Short, meant);
                break;
            case "gap":
                edge.PathEffect = SKPathEffect.CreateDash([56, 44], 0);
                canvas.DrawRoundRect(Card, edge);
                ink.Write(canvas, "?", new SKRect(60, 50, 340, 350), Ink.Dark);
                break;
            case "then":
                edge.StrokeWidth = 60;
                canvas.DrawPoints(SKPointMode.Polygon, [new(130, 60), new(270, 200), new(130, 340)], edge);
                break;
            case "plus":
                edge.StrokeWidth = 60;
                canvas.DrawLine(200, 80, 200, 320, edge);
                canvas.DrawLine(80, 200, 320, 200, edge);
                break;
            case "same":
                edge.StrokeWidth = 60;
                canvas.DrawLine(70, 140, 330, 140, edge);
                canvas.DrawLine(70, 260, 330, 260, edge);
                break;
            case "opposite":
                edge.StrokeWidth = 50;
                canvas.DrawLine(30, 200, 370, 200, edge);
                canvas.DrawPoints(SKPointMode.Polygon, [new(130, 100), new(30, 200), new(130, 300)], edge);
                canvas.DrawPoints(SKPointMode.Polygon, [new(270, 100), new(370, 200), new(270, 300)], edge);
                break;
            case "corner":
                edge.StrokeWidth = 40;
                canvas.DrawPoints(SKPointMode.Polygon, [new(350, 90), new(90, 310), new(370, 330)], edge);
                using (var meant = Ink.Fill(Ink.Blue))
                    canvas.DrawCircle(90, 310, 62, meant);
                break;
            case "listen":
                DrawSpeaker();
                break;
            default:
                Draw(Card);
                DrawDots(Ink.ParseNumber(sign), isMeant ? SKColors.White : Edge);
                break;
        }

        void Draw(SKRoundRect shape)
        {
            canvas.DrawRoundRect(shape, paper);
            canvas.DrawRoundRect(shape, edge);
        }
    }

    /// <summary>Draws the button that repeats a question, for one that only the ear can answer.</summary>
    private void DrawSpeaker()
    {
        using var disc = Ink.Fill(Ink.Yellow);
        using var ink = Ink.Fill(Ink.Dark);
        using var waves = Ink.Pen(Ink.Dark, 22);
        canvas.DrawCircle(200, 200, 190, disc);
        canvas.DrawRoundRect(new SKRoundRect(new SKRect(75, 155, 150, 245), 14), ink);
        using var horn = new SKPathBuilder();
        horn.AddPoly([new(120, 160), new(205, 95), new(205, 305), new(120, 240)], true);
        using var path = horn.Detach();
        canvas.DrawPath(path, ink);
        canvas.DrawArc(new SKRect(165, 140, 285, 260), -50, 100, false, waves);
        canvas.DrawArc(new SKRect(120, 95, 330, 305), -50, 100, false, waves);
    }

    /// <summary>Draws dots along the diagonal, as on a die, or rows of them for many.</summary>
    private void DrawDots(int count, SKColor color)
    {
        const float Step = 90;
        const int Row = 3;
        using var dot = Ink.Fill(color);
        for (var i = 0; i < count; i++)
        {
            var place = 200 + Step * (i - (count - 1) / 2f);
            if (count <= Row)
                canvas.DrawCircle(place, place, 38, dot);
            else
                canvas.DrawCircle(200 + Step * (i % Row - 1), 200 + Step * (i / Row - 1), 34, dot);
        }
    }
}
