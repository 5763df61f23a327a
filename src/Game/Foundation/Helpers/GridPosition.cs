namespace DEZidaz;

/// <summary>Position of a cell in a grid; (-1, -1) if it wasn't found.</summary>
public readonly record struct GridPosition(int x, int y)
{
    public static readonly GridPosition None = new(-1, -1);
}
