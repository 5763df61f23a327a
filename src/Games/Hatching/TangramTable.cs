namespace ZVQMiniGames.Puzzle;

using System.Globalization;

/// <summary>Where the pieces of each figure lie, in units of the screen from the figure's middle.</summary>
internal static class TangramTable
{
    /// <param name="Corner">The first corner of the white piece, round which it is turned to the left.</param>
    /// <param name="Middle">Of the coloured piece, which needs no turn.</param>
    public sealed record Piece(string Name, string Shape, Vector2 Corner, float Angle, Vector2 Middle, Color Color);

    public static Piece[] Read(string figure) =>
    [
        .. from row in Library.Load<TextAsset>("tangram")!.Text.Split('\n')
           let cells = row.TrimEnd().Split('\t')
           where cells[0] == figure
           select new Piece($"tangram-{figure}-{cells[1]}", cells[2], new Vector2(Number(cells[3]), Number(cells[4])), Number(cells[5]), new Vector2(Number(cells[6]), Number(cells[7])), Color.TryParse(cells[8], out var color) ? color : Color.White),
    ];

    /// <summary>The corners of the whole figure.</summary>
    public static Vector2[] ReadOutline(string figure) =>
    [
        .. from row in Library.Load<TextAsset>("tangram-outlines")!.Text.Split('\n')
           let cells = row.TrimEnd().Split('\t')
           where cells[0] == figure
           from corner in cells[1].Split(' ')
           let numbers = corner.Split(',')
           select new Vector2(Number(numbers[0]), Number(numbers[1])),
    ];

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
