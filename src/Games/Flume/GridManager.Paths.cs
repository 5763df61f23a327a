namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>
/// Pathfinding for the boats. Tiles aren't linked to each other: at the end of a tile's path, a boat goes on to the neighbor whose path
/// begins nearest. No search takes more steps than there are cells.
/// </summary>
public partial class GridManager
{
    /// <summary>Above, left, right and below. If two neighbors are equally near, the first one counts.</summary>
    private static readonly (int X, int Y)[] Neighbours = [(-1, 0), (0, -1), (0, 1), (1, 0)];

    /// <summary>For each direction, the types of tiles that have no opening toward the cell in the middle.</summary>
    private static readonly Dictionary<(int X, int Y), string[]> Closed = new()
    {
        [(0, -1)] = ["TILE_STRAIGHT_TOPDOWN", "TILE_CURVED_TOPLEFT", "TILE_CURVED_BOTTOMLEFT"],
        [(0, 1)] = ["TILE_STRAIGHT_TOPDOWN", "TILE_CURVED_TOPRIGHT", "TILE_CURVED_BOTTOMRIGHT"],
        [(-1, 0)] = ["TILE_STRAIGHT_LEFTRIGHT", "TILE_CURVED_TOPLEFT", "TILE_CURVED_TOPRIGHT"],
        [(1, 0)] = ["TILE_STRAIGHT_LEFTRIGHT", "TILE_CURVED_BOTTOMLEFT", "TILE_CURVED_BOTTOMRIGHT"],
    };

    /// <summary>True if a boat from this position follows the path from its last point to its first.</summary>
    public bool IsReversePath(Vector3 fromPosition, WaypointPath path) =>
        Vector3.Distance(fromPosition, path.GetPoint(0))
        > Vector3.Distance(fromPosition, path.GetPoint(path.Count - 1));

    public Vector3 GetNearEnd(Vector3 fromPosition, WaypointPath path) =>
        path.GetPoint(IsReversePath(fromPosition, path) ? path.Count - 1 : 0);

    public Vector3 GetFarEnd(Vector3 fromPosition, WaypointPath path) =>
        path.GetPoint(IsReversePath(fromPosition, path) ? 0 : path.Count - 1);

    /// <summary>
    /// Returns the center of the cell in which a flume meets a box. The box may cover four cells, of which the nearest counts.
    /// </summary>
    public Vector3 GetPlaceBeside(TileData tile, TileData box) =>
        mGrid!
            .Cast<TileData>()
            .Where(cell => cell == box || cell._LinkedTileObject == box.Owner)
            .Select(cell => cell.Transform.Position)
            .MinBy(place => Vector3.Distance(place, tile.Transform.Position));

    /// <summary>Sends a follower from the nearer end of a path to the other one.</summary>
    public void Follow(PathFollower follower, WaypointPath path, Action atEnd)
    {
        follower.IsReversed = IsReversePath(follower.Transform.Position, path);
        follower.Path = path;
        follower.Waypoints[follower.IsReversed ? 0 : path.Count - 1].Add(atEnd);
    }

    public TileData? GetNextTileToMove(Vector3 fromPosition, (int X, int Y) atTileIndex)
    {
        TileData? nearest = null;
        var least = float.MaxValue;
        var from = fromPosition with { Y = 0 };
        foreach (var (x, y) in Neighbours)
        {
            if (FindTile(atTileIndex.X + x, atTileIndex.Y + y) is not { } tile)
                continue;
            var point = tile._Path == null ? tile.Transform.Position : GetNearEnd(from, tile._Path);
            var distance = Vector3.Distance(point with { Y = 0 }, from);
            if (distance < least)
            {
                nearest = tile;
                least = distance;
            }
        }
        return nearest;
    }

    /// <summary>Returns all neighbors that are connected with a tile by water.</summary>
    public List<TileData> FindValidExitPath(TileData tile)
    {
        if (tile._IsLinkedTile && tile._LinkedTileObject != null)
            tile = tile._LinkedTileObject.Get<TileData>()!;
        var (x, y) = GetIndex(tile);
        var size = GetTileTypeSize(tile.Owner) == TileSize.FOUR_TILE_BOX ? 2 : 1;
        var found = new List<TileData>();
        for (var row = x; row < x + size; row++)
        {
            Visit(row, y - 1, (0, -1));
            Visit(row, y + size, (0, 1));
        }
        for (var column = y; column < y + size; column++)
            Visit(x - 1, column, (-1, 0));
        for (var column = y; column < y + size; column++)
            Visit(x + size, column, (1, 0));
        return found;

        void Visit(int row, int column, (int X, int Y) way)
        {
            if (FindTile(row, column) is not { } next || next._Path == null)
                return;
            if (
                next._TileType is not (TileData.EmptyTile or TileData.AnswerScanner or TileData.SwitcherDial)
                && !Closed[way].Contains(next._TileType)
            )
                found.Add(next);
        }
    }

    /// <summary>True if a boat that starts here reaches a chute of the given type.</summary>
    public bool IsValidPath(Vector3 position, TileData? tile, string destinationChuteType)
    {
        for (var left = mRows * mColumns; left > 0 && tile != null && tile._Path != null; left--)
        {
            if (tile._ChuteType == destinationChuteType)
                return true;
            tile = GetNextTileToMove(position, GetIndex(tile));
            if (tile != null)
                position = tile._Path == null ? tile.Transform.Position : GetFarEnd(position, tile._Path);
        }
        return false;
    }

    /// <summary>Returns the neighbor over which boats leave a sign.</summary>
    public TileData? AnswerScannerValidExitTile(TileData tileAS) =>
        FindValidExitPath(tileAS).Find(tile => LeadsTo(TileData.Exit, tile, tileAS));

    /// <summary>Sorts the neighbors of the dial into those over which boats arrive and those over which they leave.</summary>
    public void SwitcherDialValidExitTiles(
        TileData tileSD,
        List<TileData> validExitTiles,
        List<TileData> validEntryTiles
    )
    {
        foreach (var tile in FindValidExitPath(tileSD))
            (LeadsTo(TileData.Entry, tile, tileSD) ? validEntryTiles : validExitTiles).Add(tile);
    }

    /// <summary>Adds all tiles between here and a chute of the given type, except for the signs on the way.</summary>
    public void GetPath(Vector3 position, TileData? currentTile, List<TileData> path, string destination)
    {
        for (var left = mRows * mColumns; left > 0; left--)
        {
            currentTile = GetNextTileToMove(position, GetIndex(currentTile!));
            if (currentTile.OrNull()?._TileType == TileData.AnswerScanner)
                currentTile = AnswerScannerValidExitTile(currentTile!);
            if (currentTile == null || currentTile._Path == null)
                return;
            path.Add(currentTile);
            if (currentTile._ChuteType == destination)
                return;
            position = GetFarEnd(position, currentTile._Path);
        }
    }

    /// <summary>Returns the first sign after a tile, or null.</summary>
    public TileData? GetAnswerScanner(Vector3 position, TileData? currentTile)
    {
        for (var left = mRows * mColumns; left > 0; left--)
        {
            currentTile = GetNextTileToMove(position, GetIndex(currentTile!));
            if (currentTile == null || currentTile._TileType == TileData.AnswerScanner)
                return currentTile;
            if (currentTile._Path == null)
                return null;
            position = GetFarEnd(position, currentTile._Path);
        }
        return null;
    }

    /// <summary>
    /// Starts at the far end of the flume. Seen from the middle of the box, a piece beside the flume could be as near as the next one.
    /// </summary>
    private bool LeadsTo(string chute, TileData tile, TileData from) =>
        IsValidPath(GetFarEnd(GetPlaceBeside(tile, from), tile._Path!), tile, chute);
}
