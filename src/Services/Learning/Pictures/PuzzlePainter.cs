namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws puzzles of shapes, and pictures of stars in the night sky.</summary>
internal sealed class PuzzlePainter(SKCanvas canvas, Ink ink, Curriculum curriculum)
{
    private static readonly SKColor Paper = SKColor.Parse("#FFF6E2"), Hollow = SKColor.Parse("#E9DDC3"), Edge = SKColor.Parse("#B9A988"), Gold = SKColor.Parse("#F5A93B");

    /// <summary>The page with an empty place for each piece.</summary>
    public void Puzzle(string page)
    {
        canvas.Clear(Paper);
        using var fill = Ink.Fill(Hollow);
        using var edge = Ink.Pen(Edge, 5);
        edge.PathEffect = SKPathEffect.CreateDash([16, 12], 0);
        foreach (var row in curriculum.Rows("puzzles", "page", page))
        {
            var piece = PuzzlePiece.Read(row);
            using var path = piece.Draw(curriculum, piece.Middle);
            canvas.DrawPath(path, fill);
            canvas.DrawPath(path, edge);
        }
    }

    /// <summary>As large as its place.</summary>
    public void Piece(string name)
    {
        var piece = PuzzlePiece.Find(curriculum, name);
        var (width, height) = piece.Room;
        using var path = piece.Draw(curriculum, new SKPoint(width / 2f, height / 2f));
        using var fill = Ink.Fill(ink.Color(piece.Color));
        using var pen = Ink.Pen(Ink.Dark, 8);
        canvas.DrawPath(path, fill);
        canvas.DrawPath(path, pen);
    }

    /// <summary>A picture whose stars are joined; or only a hint of it.</summary>
    public void Stars(string name, bool isComplete)
    {
        var page = curriculum.Rows("pages", "game", "Stars").FirstOrDefault(row => row["page"] == name) ?? throw new FormatException($"no stars {name}");
        var places = PageWriter.PlacesOf(page);
        var (width, height) = ScenePainter.Size;
        using var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), [SKColor.Parse("#141C4B"), SKColor.Parse("#3C4F97")], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, width, height, sky);
        using var far = Ink.Fill(SKColors.White.WithAlpha(130));
        for (var i = 0; i < 60; i++) canvas.DrawCircle(i * 137 % width, i * 89 % height, 1.5f + i % 3, far);

        using var path = new SKPath();
        path.AddPoly(places, true);
        using var glow = Ink.Fill(isComplete ? Gold : Gold.WithAlpha(30));
        using var pen = Ink.Pen(isComplete ? SKColors.White : SKColors.White.WithAlpha(60), isComplete ? 12 : 5);
        canvas.DrawPath(path, glow);
        canvas.DrawPath(path, pen);
        if (!isComplete) return;
        using var near = Ink.Fill(Ink.Yellow);
        using var rim = Ink.Pen(SKColors.White, 4);
        foreach (var place in places)
        {
            using var star = new SKPath();
            star.AddPoly([.. Enumerable.Range(0, 10).Select(i => PointOfStar(place, i))], true);
            canvas.DrawPath(star, near);
            canvas.DrawPath(star, rim);
        }
    }

    private static SKPoint PointOfStar(SKPoint middle, int corner)
    {
        var (turn, radius) = (corner * MathF.PI / 5, corner % 2 == 0 ? 30 : 14);
        return new SKPoint(middle.X + MathF.Sin(turn) * radius, middle.Y - MathF.Cos(turn) * radius);
    }
}
