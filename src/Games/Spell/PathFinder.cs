namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A* search for the shortest path across a grid. Each instance serves one search.</summary>
public class PathFinder
{
    private readonly List<Tile> mOpenList = [];
    private readonly List<Tile> mClosedList = [];
    private Tile? mCurrentTile;
    private float mCurGCost;

    public enum PathFindingAlgorithmType
    {
        AStar,
    }

    /// <summary>Returns the path with both ends, without diagonal steps; null for an unknown algorithm.</summary>
    public Tile[]? FindShortestPath(Grid grid, Tile source, Tile destination, PathFindingAlgorithmType algorithm) =>
        algorithm == PathFindingAlgorithmType.AStar ? GetShortestPathAStar(grid, source, destination, false) : null;

    /// <summary>If the destination can't be reached, the path ends at another tile.</summary>
    public Tile[] GetShortestPathAStar(Grid grid, Tile source, Tile destination, bool hasDiagonals)
    {
        mOpenList.Add(source);
        while (mOpenList.Count > 0)
        {
            mCurrentTile = GetTileWithLowestFCost(mOpenList);
            mClosedList.Add(mCurrentTile);
            mOpenList.Remove(mCurrentTile);
            if (mCurrentTile == destination)
                break;
            mCurGCost = mCurrentTile.pGCost + 1;
            foreach (var index in grid.GetAllNearestNeighbourIndices(mCurrentTile, hasDiagonals))
                Visit(grid.GetTile(index)!, destination, hasDiagonals);
        }
        var path = new List<Tile> { mCurrentTile! };
        while (path[^1] != source)
            path.Add(path[^1].pParentTileDuringPathFind!);
        path.Reverse();
        return [.. path];
    }

    /// <summary>Returns the first one if several cost the same.</summary>
    public static Tile GetTileWithLowestFCost(List<Tile> tiles) => tiles.MinBy(tile => tile.pFCost)!;

    /// <summary>Heuristic cost: the number of steps to the destination if nothing stands in between.</summary>
    public virtual float CalculateHCost(Tile tile, Tile destination, bool hasDiagonals)
    {
        var way = tile.pIndex - destination.pIndex;
        var rows = Math.Abs(way._Row);
        var columns = Math.Abs(way._Col);
        return hasDiagonals ? Math.Max(rows, columns) : rows + columns;
    }

    /// <summary>Extra cost of entering a tile.</summary>
    public virtual int CalculateWeightage(Tile tile) => 0;

    private void Visit(Tile tile, Tile destination, bool hasDiagonals)
    {
        if (!tile.pIsWalkable || mClosedList.Contains(tile))
            return;
        if (!mOpenList.Contains(tile))
        {
            mOpenList.Add(tile);
            tile.pHCost = CalculateHCost(tile, destination, hasDiagonals) + CalculateWeightage(tile);
        }
        else if (mCurGCost + tile.pHCost >= tile.pFCost)
        {
            return;
        }
        tile.pGCost = mCurGCost;
        tile.pParentTileDuringPathFind = mCurrentTile;
    }
}
