namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws signs for what to do with a row. They must not look like items, or children take them for the question.</summary>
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
        using var paper = Ink.Fill(Paper);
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
            default:
                Draw(Card);
                DrawDots(Ink.ParseNumber(sign));
                break;
        }

        void Draw(SKRoundRect shape)
        {
            canvas.DrawRoundRect(shape, paper);
            canvas.DrawRoundRect(shape, edge);
        }
    }

    /// <summary>Draws dots along the diagonal, as on a die.</summary>
    private void DrawDots(int count)
    {
        const float Step = 90;
        using var dot = Ink.Fill(Edge);
        for (var i = 0; i < count; i++)
        {
            var place = 200 + Step * (i - (count - 1) / 2f);
            canvas.DrawCircle(place, place, 38, dot);
        }
    }
}
