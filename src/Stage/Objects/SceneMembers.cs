namespace Zidaz;

using System.Reflection;

/// <summary>
/// Finds the members that scene files can set (serialization by reflection): instance fields that are public or start with "_" or "m_", and
/// in engine classes public read-write properties as well. Their type must be supported by scene files, and those marked
/// <see cref="NotInSceneAttribute"/> are left out.
/// </summary>
public static class SceneMembers
{
    private static readonly Dictionary<Type, SceneMember[]> Known = [];
    private static readonly Dictionary<(Type, string), SceneMember> ByName = [];
    private static readonly Dictionary<Type, bool> Records = [];
    private static readonly HashSet<Type> Plain =
    [
        typeof(bool),
        typeof(byte),
        typeof(short),
        typeof(int),
        typeof(uint),
        typeof(long),
        typeof(float),
        typeof(double),
        typeof(char),
        typeof(string),
        typeof(Vector2),
        typeof(Vector3),
        typeof(Vector4),
        typeof(Quaternion),
        typeof(Color),
        typeof(Color32),
        typeof(Rect),
        typeof(Bounds),
        typeof(LayerMask),
        typeof(Curve),
    ];

    /// <summary>Returns the members of a type that scene files can set, those of base classes first.</summary>
    public static ReadOnlySpan<SceneMember> Of(Type kind)
    {
        lock (Known)
            return Known.TryGetValue(kind, out var members) ? members : Known[kind] = Collect(kind);
    }

    /// <summary>Returns the member with exactly this name, or null.</summary>
    public static SceneMember? Find(Type kind, string name)
    {
        lock (Known)
        {
            if (ByName.TryGetValue((kind, name), out var known))
                return known;
            foreach (var member in Of(kind))
                if (member.Name == name)
                    return ByName[(kind, name)] = member;
            return null;
        }
    }

    /// <summary>True if scene files support this type: plain values, references, records, call lists, and lists of all these.</summary>
    public static bool CanState(Type type) =>
        Plain.Contains(type)
        || type.IsEnum
        || typeof(StageObject).IsAssignableFrom(type)
        || typeof(CallList).IsAssignableFrom(type)
        || IsRecord(type)
        || ItemOf(type) is { } item && CanState(item);

    internal static bool IsPlain(Type type) => Plain.Contains(type) || type.IsEnum;

    public static bool IsRecord(Type type)
    {
        lock (Known)
            return Records.TryGetValue(type, out var known)
                ? known
                : Records[type] = type.IsDefined(typeof(SceneRecordAttribute), inherit: false);
    }

    /// <summary>Returns the item type of an array or list, or null for any other type.</summary>
    public static Type? ItemOf(Type type)
    {
        if (type.IsSZArray)
            return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0]
            : null;
    }

    /// <summary>Replaces null in text, list and record members by empty values. References stay null.</summary>
    public static void FillEmpty(object owner)
    {
        foreach (var member in Of(owner.GetType()))
        {
            if (
                member.Type.IsValueType
                || typeof(StageObject).IsAssignableFrom(member.Type)
                || member.Get(owner) != null
            )
                continue;
            if (Empty(member.Type, owner.GetType()) is { } empty)
                member.Set(owner, empty);
        }
    }

    /// <summary>Creates a record whose text, list and record members are empty instead of null.</summary>
    internal static object Create(Type record)
    {
        var created = Activator.CreateInstance(record, nonPublic: true)!;
        FillEmpty(created);
        return created;
    }

    internal static object? Empty(Type type, Type inside)
    {
        if (type == typeof(string))
            return "";
        if (type.IsSZArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        // A record that contains its own type would recurse for ever.
        if (type == inside || type.IsAbstract || type.GetConstructor(Type.EmptyTypes) == null)
            return null;
        var empty = Activator.CreateInstance(type);
        if (IsRecord(type))
            FillEmpty(empty!);
        return empty;
    }

    private static SceneMember[] Collect(Type kind)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var lineage = new Stack<Type>();
        for (var t = kind; t != null && t != typeof(object) && t != typeof(StageObject); t = t.BaseType)
            lineage.Push(t);
        var members = new List<SceneMember>();
        foreach (var type in lineage)
        {
            foreach (var field in type.GetFields(Own))
            {
                if (field.IsInitOnly || field.IsDefined(typeof(NotInSceneAttribute)) || !CanState(field.FieldType))
                    continue;
                if (field.IsPublic || field.Name.StartsWith('_') || field.Name.StartsWith("m_"))
                    members.Add(new SceneMember(field));
            }
            if (type.Assembly != typeof(SceneMembers).Assembly)
                continue;
            foreach (var property in type.GetProperties(Own))
            {
                if (
                    property.SetMethod is not { IsPublic: true }
                    || property.GetMethod is not { IsPublic: true }
                    || property.GetIndexParameters().Length > 0
                )
                    continue;
                if (property.IsDefined(typeof(NotInSceneAttribute)) || !CanState(property.PropertyType))
                    continue;
                members.RemoveAll(m => m.Name == property.Name);
                members.Add(new SceneMember(property));
            }
        }
        return [.. members];
    }
}
