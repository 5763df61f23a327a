namespace ZVQMiniGames.Chompel.Book;

/// <summary>How far one gets on a board without crossing walls.</summary>
public static class Reach
{
    /// <summary>All cells that are joined to the first one, itself included.</summary>
    public static HashSet<TilePosition> From(TilePosition start, int rows, int columns, Func<TilePosition, bool> isWall)
    {
        var reached = new HashSet<TilePosition> { start };
        var queue = new Queue<TilePosition>(reached);
        while (queue.TryDequeue(out var cell))
            foreach (var step in TilePosition.Steps)
            {
                var next = cell + step;
                if (next._Row >= 0 && next._Row < rows && next._Column >= 0 && next._Column < columns && !isWall(next) && reached.Add(next)) queue.Enqueue(next);
            }
        return reached;
    }
}
