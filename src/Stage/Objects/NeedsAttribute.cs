namespace Zidaz;

/// <summary>Declares a required component: it is added automatically before this one if it is missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(Type kind) : Attribute
{
    public Type Kind => kind;
}
