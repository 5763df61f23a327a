namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>The shortest way over a board, edge by edge. Serves one search.</summary>
public class PathFinder
{
    private readonly List<Tile> mOpenList = [], mClosedList = [];

    /// <summary>From the source on. If the destination can't be reached, the way ends elsewhere.</summary>
    public Tile[] FindShortestPath(Grid grid, Tile source, Tile destination)
    {
        mOpenList.Add(source);
        var current = source;
        while (mOpenList.Count > 0)
        {
            current = GetTileWithLowestFCost(mOpenList);
            mClosedList.Add(current);
            mOpenList.Remove(current);
            if (current == destination) break;
            foreach (var index in grid.GetAllNearestNeighbourIndices(current, false)) Visit(grid.GetTile(index)!, current, destination);
        }
        var path = new List<Tile> { current };
        while (path[^1] != source) path.Add(path[^1].pParentTileDuringPathFind!);
        path.Reverse();
        return [.. path];
    }

    /// <summary>The earliest among equals.</summary>
    public static Tile GetTileWithLowestFCost(List<Tile> tiles) => tiles.MinBy(tile => tile.pFCost)!;

    /// <summary>As if nothing stood in between.</summary>
    public virtual float CalculateHCost(Tile tile, Tile destination)
    {
        var way = tile.pIndex - destination.pIndex;
        return Math.Abs(way._Row) + Math.Abs(way._Col);
    }

    private void Visit(Tile tile, Tile from, Tile destination)
    {
        if (!tile.pIsWalkable || mClosedList.Contains(tile)) return;
        var cost = from.pGCost + 1;
        if (!mOpenList.Contains(tile))
        {
            mOpenList.Add(tile);
            tile.pHCost = CalculateHCost(tile, destination);
        }
        else if (cost + tile.pHCost >= tile.pFCost)
        {
            return;
        }
        (tile.pGCost, tile.pParentTileDuringPathFind) = (cost, from);
    }
}
