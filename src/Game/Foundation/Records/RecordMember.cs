namespace DEZidaz;

using System.Reflection;
using System.Xml.Serialization;

/// <summary>Field or property of a record, and its mapping to XML.</summary>
internal sealed class RecordMember
{
    private readonly FieldInfo? mField;
    private readonly PropertyInfo? mProperty;

    public RecordMember(MemberInfo member)
    {
        mField = member as FieldInfo;
        mProperty = member as PropertyInfo;
        Type = mField?.FieldType ?? mProperty!.PropertyType;
        Item = RecordShape.ItemOf(Type);
        var elements = member.GetCustomAttributes<XmlElementAttribute>().FirstOrDefault();
        var array = member.GetCustomAttribute<XmlArrayAttribute>();
        var attribute = member.GetCustomAttribute<XmlAttributeAttribute>();
        IsAttribute = attribute != null;
        IsText = member.IsDefined(typeof(XmlTextAttribute));
        IsRepeated = Item != null && elements != null;
        Name = First(attribute?.AttributeName, elements?.ElementName, array?.ElementName, member.Name);
        Namespace = elements?.Namespace ?? array?.Namespace;
        if (Item != null)
            ItemName = IsRepeated
                ? Name
                : First(member.GetCustomAttribute<XmlArrayItemAttribute>()?.ElementName, RecordShape.EntryName(Item));
    }

    public string Name { get; }

    public string? Namespace { get; }

    public Type Type { get; }

    /// <summary>Element type of a list; null for other types.</summary>
    public Type? Item { get; }

    public string? ItemName { get; }

    public bool IsAttribute { get; }

    /// <summary>True if the member holds the text of the record's own element.</summary>
    public bool IsText { get; }

    /// <summary>True if the entries of a list are direct children of the record's element.</summary>
    public bool IsRepeated { get; }

    public object? Get(object record) => mField != null ? mField.GetValue(record) : mProperty!.GetValue(record);

    public void Set(object record, object? value)
    {
        if (mField != null)
            mField.SetValue(record, value);
        else
            mProperty!.SetValue(record, value);
    }

    private static string First(params ReadOnlySpan<string?> names)
    {
        foreach (var name in names)
            if (!string.IsNullOrEmpty(name))
                return name;
        return "";
    }
}
