namespace Zidaz;

using System.Reflection;

/// <summary>A field or property that a scene file can set and a copy takes over.</summary>
public sealed class SceneMember
{
    private readonly FieldInfo? mField;
    private readonly PropertyInfo? mProperty;
    private bool? mIsNeeded;

    internal SceneMember(FieldInfo field)
    {
        mField = field;
        Name = field.Name;
        Type = field.FieldType;
        IsPlain = SceneMembers.IsPlain(field.FieldType);
        Usual = field.GetCustomAttribute<UsuallyAttribute>()?.Reference;
    }

    internal SceneMember(PropertyInfo property)
    {
        mProperty = property;
        Name = property.Name;
        Type = property.PropertyType;
        IsPlain = SceneMembers.IsPlain(property.PropertyType);
    }

    /// <summary>A number, vector, text or the like: a copy takes it as it is.</summary>
    internal bool IsPlain { get; }

    /// <summary>A field that must refer to something, since its type doesn't allow null. For the content build.</summary>
    internal bool IsNeeded =>
        mIsNeeded ??=
            mField != null
            && typeof(StageObject).IsAssignableFrom(Type)
            && new NullabilityInfoContext().Create(mField).WriteState == NullabilityState.NotNull;

    /// <summary>What it refers to unless a scene says otherwise.</summary>
    internal string? Usual { get; }

    public string Name { get; }

    public Type Type { get; }

    public object? Get(object owner) => mField != null ? mField.GetValue(owner) : mProperty!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (mField != null)
            mField.SetValue(owner, value);
        else
            mProperty!.SetValue(owner, value);
    }
}
