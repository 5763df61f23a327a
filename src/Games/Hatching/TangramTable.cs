namespace ZVQMiniGames.Puzzle;

using System.Globalization;

/// <summary>Reads the tables with the pieces of each figure. Positions are in canvas units from the figure's center.</summary>
internal static class TangramTable
{
    /// <param name="Corner">Position of the first corner, around which the piece is turned counterclockwise.</param>
    public sealed record Piece(string Shape, Vector2 Corner, float Angle, Color Color);

    public static Piece[] Read(string figure) =>
        [
            .. from cells in ReadRows("tangram", figure)
            select new Piece(
                cells[2],
                new Vector2(Number(cells[3]), Number(cells[4])),
                Number(cells[5]),
                Color.TryParse(cells[6], out var color) ? color : Color.White
            ),
        ];

    /// <summary>The few large pieces of the same figure, which needn't be turned, with the center of each one's place.</summary>
    public static (Sprite Picture, Vector2 Middle)[] ReadLarge(string figure) =>
        [
            .. from cells in ReadRows("hatch-pieces", figure)
            select (Library.Load<Sprite>(cells[1])!, new Vector2(Number(cells[2]), Number(cells[3]))),
        ];

    /// <summary>The corners of the whole figure.</summary>
    public static Vector2[] ReadOutline(string figure) =>
        [
            .. from cells in ReadRows("tangram-outlines", figure)
            from corner in cells[1].Split(' ')
            let numbers = corner.Split(',')
            select new Vector2(Number(numbers[0]), Number(numbers[1])),
        ];

    private static IEnumerable<string[]> ReadRows(string table, string figure) =>
        from row in Library.Load<TextAsset>(table)!.Text.Split('\n')
        let cells = row.TrimEnd().Split('\t')
        where cells[0] == figure
        select cells;

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
