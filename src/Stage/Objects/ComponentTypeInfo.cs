namespace Zidaz;

using System.Reflection;

/// <summary>Cached reflection data of a component type: the hooks that it overrides, its update rank and its required components.</summary>
internal sealed class ComponentTypeInfo
{
    private static readonly Dictionary<Type, ComponentTypeInfo> Known = [];

    public readonly Rank Rank;
    public readonly bool HasUpdate;
    public readonly bool HasLateUpdate;
    public readonly bool HasSeen;
    public readonly bool HasCameraDrawn;
    public readonly Type[] Needs;

    /// <summary>The type itself and its base classes, by which components can be searched for.</summary>
    public readonly Type[] Lineage;

    private ComponentTypeInfo(Type kind)
    {
        Rank = kind.GetCustomAttribute<UpdateRankAttribute>()?.Rank ?? Rank.Game;
        Needs = [.. kind.GetCustomAttributes<NeedsAttribute>().Select(n => n.Kind)];
        HasUpdate = Overrides(kind, "Update");
        HasLateUpdate = Overrides(kind, "LateUpdate");
        HasSeen = Overrides(kind, "OnSeen");
        HasCameraDrawn = Overrides(kind, "OnCameraDrawn");
        var lineage = new List<Type>();
        for (var t = kind; t != typeof(StageObject) && t != null; t = t.BaseType)
            lineage.Add(t);
        Lineage = [.. lineage];
    }

    public static ComponentTypeInfo Of(Type kind)
    {
        if (!Known.TryGetValue(kind, out var facts))
            Known[kind] = facts = new ComponentTypeInfo(kind);
        return facts;
    }

    private static bool Overrides(Type kind, string hook)
    {
        const BindingFlags Hooks =
            BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly;
        for (var t = kind; t != typeof(Component) && t != null; t = t.BaseType)
            foreach (var member in t.GetMember(hook, MemberTypes.Method, Hooks))
                if (((MethodInfo)member).GetBaseDefinition().DeclaringType == typeof(Component))
                    return true;
        return false;
    }
}
