namespace Zidaz;

using System.Reflection;

/// <summary>A field or property that a scene file can set and a copy takes over.</summary>
public sealed class SceneMember
{
    private readonly FieldInfo? mField;
    private readonly PropertyInfo? mProperty;

    internal SceneMember(FieldInfo field)
    {
        (mField, Name, Type) = (field, field.Name, field.FieldType);
    }

    internal SceneMember(PropertyInfo property)
    {
        (mProperty, Name, Type) = (property, property.Name, property.PropertyType);
    }

    public string Name { get; }

    public Type Type { get; }

    public object? Get(object owner) => mField != null ? mField.GetValue(owner) : mProperty!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (mField != null) mField.SetValue(owner, value);
        else mProperty!.SetValue(owner, value);
    }
}
