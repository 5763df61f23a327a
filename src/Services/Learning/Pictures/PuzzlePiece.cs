namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>A piece of a shape puzzle, with its size and its position on the page.</summary>
internal sealed record PuzzlePiece(string Shape, string Color, SKPoint Centre, SKSize Size, float Rotation)
{
    /// <summary>Space around the shape for its outline.</summary>
    private const int Margin = 8;

    /// <summary>Size of the piece's picture in pixels.</summary>
    public (int Width, int Height) ImageSize
    {
        get
        {
            var isTurned = Rotation is 90 or 270;
            var (width, height) = isTurned ? (Size.Height, Size.Width) : (Size.Width, Size.Height);
            return ((int)width + Margin * 2, (int)height + Margin * 2);
        }
    }

    /// <summary>Finds a piece by "page.number".</summary>
    public static PuzzlePiece Find(Curriculum curriculum, string name) =>
        Read(
            curriculum.Table("puzzles").FirstOrDefault(row => $"{row["page"]}.{row["piece"]}" == name)
                ?? throw new FormatException($"no piece {name}")
        );

    public static PuzzlePiece Read(TableRow row)
    {
        var shape = row["shape"].Split('.');
        return new PuzzlePiece(
            shape[0],
            shape[1],
            new SKPoint(Number("x"), Number("y")),
            new SKSize(Number("width"), Number("height")),
            row["turn"].Length == 0 ? 0 : Number("turn")
        );

        float Number(string column) => float.Parse(row[column], CultureInfo.InvariantCulture);
    }

    /// <summary>Returns the outline of the piece, centered on a point.</summary>
    public SKPath Draw(Curriculum curriculum, SKPoint middle)
    {
        var path = ShapeCards.PathOf(curriculum, Shape);
        var bounds = path.TightBounds;
        path.Transform(
            SKMatrix
                .CreateTranslation(-bounds.MidX, -bounds.MidY)
                .PostConcat(SKMatrix.CreateScale(Size.Width / bounds.Width, Size.Height / bounds.Height))
                .PostConcat(SKMatrix.CreateRotationDegrees(Rotation))
                .PostConcat(SKMatrix.CreateTranslation(middle.X, middle.Y))
        );
        return path;
    }
}
