namespace Zidaz;

/// <summary>A place on a surface, and the patch of the graph in which it lies.</summary>
internal readonly record struct NavigationSpot(int Patch, Vector3 Place)
{
    public static readonly NavigationSpot None = new(-1, default);

    public bool IsKnown => Patch >= 0;
}
