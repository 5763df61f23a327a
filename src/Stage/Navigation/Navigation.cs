namespace Zidaz;

/// <summary>Queries on the navigation mesh and its area types.</summary>
public static class Navigation
{
    /// <summary>The default area type, number 0.</summary>
    public const string Walkable = "Walkable";

    /// <summary>Area mask that includes all area types.</summary>
    public const int AllAreas = -1;

    private static readonly List<string> Areas = [Walkable];

    static Navigation() => Stage.Resetting += () => Areas.RemoveRange(1, Areas.Count - 1);

    /// <summary>Returns the number of an area type, which is its bit in area masks, or -1 if no surface or link has used the name.</summary>
    public static int Area(string name)
    {
        NavigationGraph.Refresh();
        return Areas.IndexOf(name);
    }

    /// <summary>Finds the nearest point on the navigation mesh within a distance.</summary>
    public static bool Nearest(Vector3 point, out Vector3 nearest, float distance, int areas = AllAreas)
    {
        var spot = NavigationGraph.Nearest(point, areas);
        nearest = spot.Position;
        // Tolerance, because the mesh only approximates the ground.
        return spot.IsKnown && Vector3.Distance(spot.Position, point) <= distance + .05f;
    }

    /// <summary>Returns the mask bit of an area type, which is registered if it is new.</summary>
    internal static int BitOf(string area)
    {
        var number = Areas.IndexOf(area);
        if (number < 0)
        {
            number = Areas.Count;
            Areas.Add(area);
        }
        return 1 << number;
    }
}
