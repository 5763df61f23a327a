namespace Zidaz;

/// <summary>Default for a reference that the scene doesn't set: "#" is the object itself, "#Hud" the nearest one of that name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UsuallyAttribute(string reference) : Attribute
{
    public string Reference => reference;
}
