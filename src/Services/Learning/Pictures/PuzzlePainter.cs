namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws shape puzzles.</summary>
internal sealed class PuzzlePainter(SKCanvas canvas, Ink ink, Curriculum curriculum)
{
    private static readonly SKColor Paper = SKColor.Parse("#FFF6E2");
    private static readonly SKColor Hollow = SKColor.Parse("#E9DDC3");
    private static readonly SKColor Edge = SKColor.Parse("#B9A988");

    /// <summary>Draws the page, with an outline where each piece belongs.</summary>
    public void Puzzle(string page)
    {
        canvas.Clear(Paper);
        using var fill = Ink.Fill(Hollow);
        using var edge = Ink.Pen(Edge, 5);
        edge.PathEffect = SKPathEffect.CreateDash([16, 12], 0);
        foreach (var row in curriculum.Rows("puzzles", "page", page))
        {
            var piece = PuzzlePiece.Read(row);
            using var path = piece.Draw(curriculum, piece.Centre);
            canvas.DrawPath(path, fill);
            canvas.DrawPath(path, edge);
        }
    }

    /// <summary>Draws a piece, in the size of its outline on the page.</summary>
    public void Piece(string name)
    {
        var piece = PuzzlePiece.Find(curriculum, name);
        var (width, height) = piece.ImageSize;
        using var path = piece.Draw(curriculum, new SKPoint(width / 2f, height / 2f));
        using var fill = Ink.Fill(ink.Color(piece.Color));
        using var pen = Ink.Pen(Ink.Dark, 8);
        canvas.DrawPath(path, fill);
        canvas.DrawPath(path, pen);
    }
}
