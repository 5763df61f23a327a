namespace Zidaz;

/// <summary>Navigation graph: the patches of all surfaces (nodes) with their borders and links. Rebuilt on demand after a change.</summary>
internal static class NavigationGraph
{
    /// <summary>Maximum distance in meters between the end of a link and its surface.</summary>
    private const float LinkReach = 1.5f;

    /// <summary>Connection to another patch: across a shared border, or over a link from one point to another.</summary>
    public readonly record struct Connection(int To, Vector3 From, Vector3 End, NavigationLink? Link);

    private static readonly Predicate<Component> IsThere = component => component.IsActive;
    private static readonly List<NavigationSurface> Surfaces = [];
    private static readonly List<NavigationLink> Links = [];
    private static readonly List<(NavigationSurface Surface, int Index, int Area)> Patches = [];
    private static readonly List<int> FirstPatches = [];
    private static readonly List<int> FirstConnections = [];
    private static readonly List<(int Patch, int Area, Connection Way)> Sorted = [];
    private static bool mIsStale = true;

    static NavigationGraph() => Stage.Resetting += Change;

    /// <summary>Version number. Rises when the graph is rebuilt, so that agents know that their paths are outdated.</summary>
    public static int Version { get; private set; }

    /// <summary>Total number of patches.</summary>
    public static int Count => Patches.Count;

    public static void Change() => mIsStale = true;

    public static void Refresh()
    {
        if (!mIsStale && Surfaces.TrueForAll(IsThere) && Links.TrueForAll(IsThere))
            return;
        mIsStale = false;
        Version++;
        Surfaces.Clear();
        Links.Clear();
        Patches.Clear();
        FirstPatches.Clear();
        FirstConnections.Clear();
        Sorted.Clear();
        foreach (var component in SceneIndex.OfType(typeof(NavigationSurface)))
            if (component.IsActive)
                Surfaces.Add((NavigationSurface)component);
        Surfaces.Sort((a, b) => a.Serial.CompareTo(b.Serial));
        foreach (var surface in Surfaces)
        {
            var first = Patches.Count;
            var area = Navigation.BitOf(surface.Area);
            FirstPatches.Add(first);
            for (var i = 0; i < surface.Grid.Patches.Count; i++)
                Patches.Add((surface, i, area));
            foreach (var border in surface.Grid.Borders)
            {
                Sorted.Add((first + border.A, -1, new Connection(first + border.B, border.From, border.To, null)));
                Sorted.Add((first + border.B, -1, new Connection(first + border.A, border.From, border.To, null)));
            }
        }
        foreach (var component in SceneIndex.OfType(typeof(NavigationLink)))
            if (component.IsActive)
                Links.Add((NavigationLink)component);
        foreach (var link in Links)
            Add(link);
        Sorted.Sort((a, b) => a.Patch.CompareTo(b.Patch));
        for (int patch = 0, i = 0; patch <= Patches.Count; patch++)
        {
            while (i < Sorted.Count && Sorted[i].Patch < patch)
                i++;
            FirstConnections.Add(i);
        }
    }

    public static NavigationSurface SurfaceOf(int patch) => Patches[patch].Surface;

    public static Vector3 Nearest(int patch, Vector3 position) =>
        Patches[patch].Surface.Grid.Nearest(Patches[patch].Index, position);

    public static Vector3 MiddleOf(int patch) => Patches[patch].Surface.Grid.MiddleOf(Patches[patch].Index);

    /// <summary>Index of the first connection of a patch. They end where those of the next patch start.</summary>
    public static int FirstConnection(int patch) => FirstConnections[patch];

    public static bool TryGetConnection(int index, int areas, out Connection way)
    {
        (_, var area, way) = Sorted[index];
        return (area & areas) != 0 && (Patches[way.To].Area & areas) != 0;
    }

    /// <summary>Returns the point on the surface below a position, or else the nearest point of all surfaces.</summary>
    public static NavigationSpot Nearest(Vector3 position, int areas)
    {
        Refresh();
        for (var i = 0; i < Surfaces.Count; i++)
        {
            var grid = Surfaces[i].Grid;
            if (grid.Find(position) is >= 0 and var patch && (Patches[FirstPatches[i] + patch].Area & areas) != 0)
                return new NavigationSpot(FirstPatches[i] + patch, position with { Y = grid.HeightAt(position) });
        }
        var best = NavigationSpot.None;
        var least = float.PositiveInfinity;
        for (var patch = 0; patch < Patches.Count; patch++)
        {
            if ((Patches[patch].Area & areas) == 0)
                continue;
            var near = Nearest(patch, position);
            var distance = Vector3.DistanceSquared(near, position);
            if (distance < least)
            {
                best = new NavigationSpot(patch, near);
                least = distance;
            }
        }
        return best;
    }

    private static void Add(NavigationLink link)
    {
        var from = link.Transform.ToWorld(link.From);
        var to = link.Transform.ToWorld(link.To);
        var start = NearestOfAll(from);
        var end = NearestOfAll(to);
        if (
            !start.IsKnown
            || !end.IsKnown
            || Vector3.Distance(start.Position, from) > LinkReach
            || Vector3.Distance(end.Position, to) > LinkReach
        )
            return;
        var area = Navigation.BitOf(link.Area);
        Sorted.Add((start.Patch, area, new Connection(end.Patch, start.Position, end.Position, link)));
        if (!link.IsOneWay)
            Sorted.Add((end.Patch, area, new Connection(start.Patch, end.Position, start.Position, link)));
    }

    private static NavigationSpot NearestOfAll(Vector3 position) => Nearest(position, Navigation.AllAreas);
}
