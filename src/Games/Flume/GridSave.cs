namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Globalization;

/// <summary>A board: its tiles, and the ways that boats can take from the dial in its middle.</summary>
public sealed class GridSave
{
    public const int Rows = 5, Columns = 8;

    /// <summary>Where boats float, and how far they come from outside.</summary>
    private const float Water = .1f, Beyond = 1.6f;

    /// <summary>From a tile's middle towards the inner corner of a bend.</summary>
    private const float Bend = .146f;

    private static readonly Dictionary<string, Side[]> Openings = new()
    {
        ["TILE_STRAIGHT_TOPDOWN"] = [Side.Top, Side.Bottom],
        ["TILE_STRAIGHT_LEFTRIGHT"] = [Side.Left, Side.Right],
        ["TILE_CURVED_TOPLEFT"] = [Side.Top, Side.Left],
        ["TILE_CURVED_TOPRIGHT"] = [Side.Top, Side.Right],
        ["TILE_CURVED_BOTTOMLEFT"] = [Side.Bottom, Side.Left],
        ["TILE_CURVED_BOTTOMRIGHT"] = [Side.Bottom, Side.Right],
    };

    private readonly Dictionary<(int Row, int Column), TileData> mTiles = [];

    public GridSave(IEnumerable<TileData> tiles)
    {
        foreach (var tile in tiles) mTiles[(tile.pRow, tile.pColumn)] = tile;
        pDial = mTiles.Values.First(tile => tile._TileType == TileData.SwitcherDial);
        pRoutes = [.. FindRoutes()];
    }

    public IEnumerable<TileData> pTiles => mTiles.Values;
    public TileData pDial { get; }
    public FlumeRoute[] pRoutes { get; }

    /// <summary>The board with so many signs, or the first one.</summary>
    public static GridSave Load(int scanners)
    {
        var rows = Library.Load<TextAsset>("flume-levels")!.Text.Split('\n').Skip(1).Select(row => row.TrimEnd().Split('\t')).Where(cells => cells.Length == 5).ToArray();
        var count = Array.Exists(rows, cells => Number(cells[0]) == scanners) ? scanners : Number(rows[0][0]);
        return new GridSave(rows.Where(cells => Number(cells[0]) == count).Select(cells => new TileData(Number(cells[1]), Number(cells[2]), cells[3], cells[4])));
    }

    /// <summary>The middle of a tile, on the ground.</summary>
    public static Vector3 PlaceOf(int row, int column) => new(column - (Columns - 1) / 2f, 0, (Rows - 1) / 2f - row);

    /// <summary>The sides through which water flows. A sign stands over whatever joins its neighbours.</summary>
    public Side[] OpeningsOf(TileData tile) => tile._TileType == TileData.AnswerScanner
        ? [.. Enum.GetValues<Side>().Where(side => Next(tile, side) is { } other && Openings.TryGetValue(other._TileType, out var sides) && sides.Contains(Opposite(side)))]
        : Openings.GetValueOrDefault(tile._TileType, []);

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static Side Opposite(Side side) => side switch { Side.Top => Side.Bottom, Side.Bottom => Side.Top, Side.Left => Side.Right, _ => Side.Left };

    private static Vector3 WayTo(Side side) => side switch { Side.Top => Vector3.UnitZ, Side.Bottom => -Vector3.UnitZ, Side.Left => -Vector3.UnitX, _ => Vector3.UnitX };

    private static (int Row, int Column) Step((int Row, int Column) cell, Side side) => side switch
    {
        Side.Top => (cell.Row - 1, cell.Column),
        Side.Bottom => (cell.Row + 1, cell.Column),
        Side.Left => (cell.Row, cell.Column - 1),
        _ => (cell.Row, cell.Column + 1),
    };

    private TileData? Next(TileData tile, Side side) => mTiles.GetValueOrDefault(Step((tile.pRow, tile.pColumn), side));

    /// <summary>Round the dial, each neighbour that is open towards it.</summary>
    private IEnumerable<FlumeRoute> FindRoutes()
    {
        foreach (var side in Enum.GetValues<Side>())
        {
            for (var i = 0; i < 2; i++)
            {
                var cell = side is Side.Top or Side.Bottom ? (pDial.pRow + (side == Side.Bottom ? 1 : 0), pDial.pColumn + i) : (pDial.pRow + i, pDial.pColumn + (side == Side.Right ? 1 : 0));
                if (mTiles.GetValueOrDefault(Step(cell, side)) is { } first && OpeningsOf(first).Contains(Opposite(side))) yield return Follow($"{side}{i + 1}", first, Opposite(side));
            }
        }
    }

    /// <summary>From tile to tile to a chute; never further than there are tiles.</summary>
    private FlumeRoute Follow(string gate, TileData tile, Side from)
    {
        var points = new List<Vector3>();
        TileData? scanner = null;
        for (var left = mTiles.Count; left > 0; left--)
        {
            if (scanner == null && tile._TileType == TileData.AnswerScanner) scanner = tile;
            var to = OpeningsOf(tile).FirstOrDefault(side => side != from, Opposite(from));
            var middle = PlaceOf(tile.pRow, tile.pColumn) + new Vector3(0, Water, 0);
            points.AddRange([middle + WayTo(from) / 2, middle + (WayTo(from) + WayTo(to)) * Bend]);
            var next = Next(tile, to);
            if (next == null || tile._ChuteType is TileData.Entry or TileData.Exit)
            {
                points.Add(middle + WayTo(to) * (.5f + Beyond));
                break;
            }
            (tile, from) = (next, Opposite(to));
        }
        return new FlumeRoute(gate, tile._ChuteType, scanner, points);
    }
}
