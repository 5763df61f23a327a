namespace DEZidaz;

using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Xml.Serialization;

/// <summary>XML mapping of a type, with its names and members. Determined by reflection once and then cached.</summary>
internal sealed class RecordShape
{
    private static readonly ConcurrentDictionary<Type, RecordShape> Known = new();

    private readonly Dictionary<string, RecordMember> mElements = [];
    private readonly Type[] mKinds;
    private readonly Type mType;

    private RecordShape(Type type)
    {
        mType = type;
        var root = type.GetCustomAttribute<XmlRootAttribute>();
        RootName = string.IsNullOrEmpty(root?.ElementName) ? EntryName(type) : root.ElementName;
        RootNamespace = root?.Namespace ?? type.GetCustomAttribute<XmlTypeAttribute>()?.Namespace ?? "";
        mKinds = [.. type.GetCustomAttributes<XmlIncludeAttribute>().Select(known => known.Type!)];
        Members = IsSimple(type) || ItemOf(type) != null ? [] : Collect(type);
        foreach (var member in Members)
            if (!member.IsAttribute)
                mElements.TryAdd(member.Name, member);
        TextMember = Array.Find(Members, member => member.IsText);
    }

    public string RootName { get; }

    public string RootNamespace { get; }

    /// <summary>Members of base classes first, then in the order of their declaration.</summary>
    public RecordMember[] Members { get; }

    public RecordMember? TextMember { get; }

    public static RecordShape Of(Type type) => Known.GetOrAdd(type, static t => new RecordShape(t));

    public RecordMember? FindElement(string name) => mElements.GetValueOrDefault(name);

    public bool Knows(Type kind) => mKinds.Contains(kind);

    public Type? FindKind(string name) => Array.Find(mKinds, kind => EntryName(kind) == name);

    public object Create() => Activator.CreateInstance(mType, nonPublic: true)!;

    public static bool IsSimple(Type type) =>
        type.IsPrimitive
        || type.IsEnum
        || type == typeof(string)
        || type == typeof(decimal)
        || type == typeof(DateTime)
        || type == typeof(Guid)
        || type == typeof(byte[]);

    /// <summary>Returns the element type of an array or list, or null for other types.</summary>
    public static Type? ItemOf(Type type)
    {
        if (type == typeof(byte[]))
            return null;
        if (type.IsArray)
            return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0]
            : null;
    }

    public static object MakeList(Type type, List<object?> entries)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, entries.Count);
            for (var i = 0; i < entries.Count; i++)
                array.SetValue(entries[i], i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var entry in entries)
            list.Add(entry);
        return list;
    }

    /// <summary>Returns the name that an entry of this type has in a list.</summary>
    public static string EntryName(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return EntryName(inner);
        if (ItemOf(type) is { } item)
        {
            var name = EntryName(item);
            return "ArrayOf" + char.ToUpperInvariant(name[0]) + name[1..];
        }
        if (type.GetCustomAttribute<XmlTypeAttribute>()?.TypeName is { Length: > 0 } declared)
            return declared;
        return Type.GetTypeCode(type) switch
        {
            _ when type.IsEnum => type.Name,
            TypeCode.Boolean => "boolean",
            TypeCode.Byte => "unsignedByte",
            TypeCode.Int16 => "short",
            TypeCode.Int32 => "int",
            TypeCode.UInt32 => "unsignedInt",
            TypeCode.Int64 => "long",
            TypeCode.Single => "float",
            TypeCode.Double => "double",
            TypeCode.Decimal => "decimal",
            TypeCode.String => "string",
            TypeCode.DateTime => "dateTime",
            _ => type == typeof(Guid) ? "guid"
            : type == typeof(byte[]) ? "base64Binary"
            : type.Name,
        };
    }

    public static string EnumName(Enum value)
    {
        var name = value.ToString();
        return value.GetType().GetField(name)?.GetCustomAttribute<XmlEnumAttribute>()?.Name ?? name;
    }

    public static object ParseEnum(Type type, string text)
    {
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Static))
            if ((field.GetCustomAttribute<XmlEnumAttribute>()?.Name ?? field.Name) == text)
                return field.GetValue(null)!;
        throw new FormatException($"{text} is no {type.Name}.");
    }

    private static RecordMember[] Collect(Type type)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        var lineage = new Stack<Type>();
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            lineage.Push(t);
        var members = new List<RecordMember>();
        foreach (var t in lineage)
        {
            foreach (var field in t.GetFields(Own))
                if (!field.IsInitOnly && CanStand(field, field.FieldType))
                    members.Add(new RecordMember(field));
            foreach (var property in t.GetProperties(Own))
                if (
                    property.SetMethod is { IsPublic: true }
                    && property.GetMethod is { IsPublic: true }
                    && property.GetIndexParameters().Length == 0
                    && CanStand(property, property.PropertyType)
                )
                    members.Add(new RecordMember(property));
        }
        return [.. members];
    }

    private static bool CanStand(MemberInfo member, Type type) =>
        !member.IsDefined(typeof(XmlIgnoreAttribute))
        && !typeof(Delegate).IsAssignableFrom(type)
        && !typeof(StageObject).IsAssignableFrom(type)
        && !typeof(IDictionary).IsAssignableFrom(type);
}
