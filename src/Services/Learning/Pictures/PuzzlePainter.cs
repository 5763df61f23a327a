namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws shape puzzles.</summary>
internal sealed class PuzzlePainter(SKCanvas canvas, Ink ink, Curriculum curriculum)
{
    private static readonly SKColor Paper = SKColor.Parse("#FFF6E2");
    private static readonly SKColor Hollow = SKColor.Parse("#E9DDC3");
    private static readonly SKColor Edge = SKColor.Parse("#B9A988");

    /// <summary>Half the height in pixels of a piece's side.</summary>
    private const float Depth = 3;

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

    /// <summary>Draws a piece as a block of painted wood that just covers its outline on the page.</summary>
    public void Piece(string name)
    {
        var piece = PuzzlePiece.Find(curriculum, name);
        var (width, height) = piece.ImageSize;
        using var side = Cover(piece, new SKPoint(width / 2f, height / 2f + Depth));
        using var face = Cover(piece, new SKPoint(width / 2f, height / 2f - Depth));
        using var fill = Ink.Fill(ink.Color(piece.Color));
        using var shade = Ink.Fill(Ink.Dark.WithAlpha(90));
        using var shine = Ink.Pen(SKColors.White.WithAlpha(80), 14);
        using var rim = Ink.Pen(Ink.Dark.WithAlpha(70), 4);
        canvas.DrawPath(side, fill);
        canvas.DrawPath(side, shade);
        canvas.DrawPath(face, fill);
        canvas.ClipPath(face, antialias: true);
        canvas.DrawPath(face, shine);
        canvas.DrawPath(face, rim);
    }

    /// <summary>Returns the outline of a piece, wide enough to hide the dashes on the page.</summary>
    private SKPath Cover(PuzzlePiece piece, SKPoint middle)
    {
        using var path = piece.Draw(curriculum, middle);
        using var pen = Ink.Pen(Ink.Dark, 10);
        using var edge = pen.GetFillPath(path);
        return path.Op(edge, SKPathOp.Union);
    }
}
