namespace Zidaz;

/// <summary>Index of live objects by name and of components by type, which makes searches fast, above all those that find nothing.</summary>
internal static class SceneIndex
{
    private static readonly Dictionary<string, List<SceneObject>> ByName = [];
    private static readonly Dictionary<Type, HashSet<Component>> ByType = [];

    public static void Add(SceneObject o)
    {
        if (!ByName.TryGetValue(o.Name, out var list))
            ByName[o.Name] = list = [];
        list.Add(o);
    }

    public static void Remove(SceneObject o)
    {
        if (!ByName.TryGetValue(o.Name, out var list))
            return;
        list.Remove(o);
        // Removes empty lists, because many names are generated at run time and would pile up.
        if (list.Count == 0)
            ByName.Remove(o.Name);
    }

    public static void Add(Component component)
    {
        foreach (var kind in component.TypeInfo.Lineage)
        {
            if (kind == typeof(Transform) || kind == typeof(Component))
                break;
            if (!ByType.TryGetValue(kind, out var set))
                ByType[kind] = set = [];
            set.Add(component);
        }
    }

    public static void Remove(Component component)
    {
        foreach (var kind in component.TypeInfo.Lineage)
            if (ByType.TryGetValue(kind, out var set))
                set.Remove(component);
    }

    /// <summary>Returns the first active object of this name, or null: objects that survive scene changes first, then in tree order.</summary>
    public static SceneObject? Find(string name)
    {
        if (!ByName.TryGetValue(name, out var list))
            return null;
        SceneObject? first = null;
        foreach (var o in list)
            if (o.IsActive && (first is null || InFront(o, first)))
                first = o;
        return first;
    }

    public static List<SceneObject> FindAll(string name)
    {
        var found = ByName.TryGetValue(name, out var list) ? list.FindAll(o => o.IsActive) : [];
        found.Sort(Compare);
        return found;
    }

    /// <summary>Returns all live components of this type in no particular order, including those of inactive objects.</summary>
    public static HashSet<Component> OfType(Type kind)
    {
        if (!ByType.TryGetValue(kind, out var set))
            ByType[kind] = set = [];
        return set;
    }

    public static Component? First(Type kind)
    {
        if (!ByType.TryGetValue(kind, out var set))
            return null;
        Component? first = null;
        foreach (var component in set)
            if (component.Owner.IsActive && (first is null || InFront(component, first)))
                first = component;
        return first;
    }

    /// <summary>Returns the first enabled component of this type on an active object, or null.</summary>
    public static T? FirstActive<T>()
        where T : Component
    {
        Component? first = null;
        foreach (var component in OfType(typeof(T)))
            if (component.IsActive && (first is null || InFront(component, first)))
                first = component;
        return (T?)first;
    }

    public static int Count(Type kind)
    {
        var count = 0;
        if (ByType.TryGetValue(kind, out var set))
            foreach (var component in set)
                if (component.Owner.IsActive)
                    count++;
        return count;
    }

    public static List<T> All<T>(bool inactive)
        where T : class
    {
        var found = new List<T>();
        if (!ByType.TryGetValue(typeof(T), out var set))
            return found;
        var components = new List<Component>();
        foreach (var component in set)
            if (inactive || component.Owner.IsActive)
                components.Add(component);
        if (components.Count > 1)
            components.Sort(Compare);
        foreach (var component in components)
            found.Add((T)(object)component);
        return found;
    }

    internal static void Reset()
    {
        ByName.Clear();
        ByType.Clear();
    }

    private static bool InFront(Component a, Component b) => Compare(a, b) < 0;

    private static bool InFront(SceneObject a, SceneObject b) => Compare(a, b) < 0;

    /// <summary>Compares by tree order (depth first). Objects that survive scene changes come first.</summary>
    public static int Compare(Component a, Component b) =>
        ReferenceEquals(a.Owner, b.Owner) ? IndexOn(a).CompareTo(IndexOn(b)) : Compare(a.Owner, b.Owner);

    private static int IndexOn(Component component)
    {
        var all = component.Owner.Components;
        for (var i = 0; i < all.Count; i++)
            if (ReferenceEquals(all[i], component))
                return i;
        return -1;
    }

    private static int Compare(SceneObject a, SceneObject b)
    {
        if (ReferenceEquals(a, b))
            return 0;
        int depthA = Depth(a);
        int depthB = Depth(b);
        var deepA = a;
        var deepB = b;
        for (var d = depthA; d > depthB; d--)
            deepA = deepA.Parent!;
        for (var d = depthB; d > depthA; d--)
            deepB = deepB.Parent!;
        if (ReferenceEquals(deepA, deepB))
            return depthA.CompareTo(depthB);
        while (!ReferenceEquals(deepA.Parent, deepB.Parent))
        {
            deepA = deepA.Parent!;
            deepB = deepB.Parent!;
        }
        if (deepA.Parent is null && !ReferenceEquals(deepA.Scene, deepB.Scene))
            return Stage.OrderOf(deepA.Scene).CompareTo(Stage.OrderOf(deepB.Scene));
        return deepA.SiblingIndex.CompareTo(deepB.SiblingIndex);
    }

    private static int Depth(SceneObject o)
    {
        var depth = 0;
        while (o.Parent is not null)
        {
            o = o.Parent;
            depth++;
        }
        return depth;
    }
}
