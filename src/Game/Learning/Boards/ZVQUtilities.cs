namespace ZVQMiniGames.Util;

/// <summary>Helpers for laying out games.</summary>
public static class ZVQUtilities
{
    /// <summary>
    /// Returns the centers of all cells of a grid around the origin, with rows from top to bottom and columns from left to right.
    /// </summary>
    public static Vector2[,] GenerateGridCellPositions(
        int rowCount,
        int colCount,
        Vector2 cellSize,
        Vector2 cellSpacing
    )
    {
        var pitch = cellSize + cellSpacing;
        var points = new Vector2[rowCount, colCount];
        for (var row = 0; row < rowCount; row++)
        for (var column = 0; column < colCount; column++)
            points[row, column] = pitch * new Vector2(column - (colCount - 1) / 2f, (rowCount - 1) / 2f - row);
        return points;
    }
}
