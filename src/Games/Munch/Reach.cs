namespace ZVQMiniGames.Chompel.Book;

/// <summary>Breadth-first search on the board: which cells can be reached without crossing walls.</summary>
public static class Reach
{
    /// <summary>Returns all cells connected to the start, itself included, with their distance in steps.</summary>
    public static Dictionary<TilePosition, int> From(
        TilePosition start,
        int rows,
        int columns,
        Func<TilePosition, bool> isWall
    )
    {
        var reached = new Dictionary<TilePosition, int> { [start] = 0 };
        var queue = new Queue<TilePosition>([start]);
        while (queue.TryDequeue(out var cell))
            foreach (var step in TilePosition.Steps)
            {
                var next = cell + step;
                if (
                    next._Row >= 0
                    && next._Row < rows
                    && next._Column >= 0
                    && next._Column < columns
                    && !isWall(next)
                    && reached.TryAdd(next, reached[cell] + 1)
                )
                    queue.Enqueue(next);
            }
        return reached;
    }
}
