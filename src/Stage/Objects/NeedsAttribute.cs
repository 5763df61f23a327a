namespace Zidaz;

/// <summary>A kind of component that must stand beside this one: it is added first when missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(Type kind) : Attribute
{
    public Type Kind => kind;
}
