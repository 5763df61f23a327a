namespace DEZidaz;

/// <summary>A place in a grid; (-1, -1) means not found.</summary>
public readonly record struct GridPosition(int x, int y)
{
    public static readonly GridPosition None = new(-1, -1);
}
