namespace Zidaz;

using System.Reflection;

/// <summary>Reflection data of a field or property that scene files can set and copies take over.</summary>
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

    /// <summary>True for numbers, vectors, text and other plain values, which are copied by assignment.</summary>
    internal bool IsPlain { get; }

    /// <summary>True for a reference field whose type isn't nullable, so that every scene must set it. Checked by the content build.</summary>
    internal bool IsNeeded =>
        mIsNeeded ??=
            mField != null
            && typeof(StageObject).IsAssignableFrom(Type)
            && new NullabilityInfoContext().Create(mField).WriteState == NullabilityState.NotNull;

    /// <summary>Default reference if the scene doesn't set this member; see <see cref="UsuallyAttribute"/>.</summary>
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
