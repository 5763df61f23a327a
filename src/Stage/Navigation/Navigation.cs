namespace Zidaz;

/// <summary>Questions about surfaces and their areas.</summary>
public static class Navigation
{
    /// <summary>The plain area, with the number 0.</summary>
    public const string Walkable = "Walkable";

    /// <summary>A mask with all areas.</summary>
    public const int AllAreas = -1;

    private static readonly List<string> Areas = [Walkable];

    static Navigation() => Stage.Resetting += () => Areas.RemoveRange(1, Areas.Count - 1);

    /// <summary>The number of an area, which is its bit in masks; -1 for a name that no surface or link has had.</summary>
    public static int Area(string name)
    {
        NavigationGraph.Refresh();
        return Areas.IndexOf(name);
    }

    /// <summary>The nearest point of any surface within a distance.</summary>
    public static bool Nearest(Vector3 point, out Vector3 nearest, float distance, int areas = AllAreas)
    {
        var spot = NavigationGraph.Nearest(point, areas);
        nearest = spot.Place;
        // Ground is never measured to the hair.
        return spot.IsKnown && Vector3.Distance(spot.Place, point) <= distance + .05f;
    }

    /// <summary>The bit of an area, which gets a number if it is new.</summary>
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
