namespace Zidaz;

/// <summary>Point on a surface, with the patch of the graph that contains it.</summary>
internal readonly record struct NavigationSpot(int Patch, Vector3 Position)
{
    public static readonly NavigationSpot None = new(-1, default);

    public bool IsKnown => Patch >= 0;
}
