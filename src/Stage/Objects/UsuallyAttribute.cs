namespace Zidaz;

/// <summary>What a reference means when the scene doesn't state it: "#" the own object, "#Hud" the nearest one of that name; nothing if there is none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UsuallyAttribute(string reference) : Attribute
{
    public string Reference => reference;
}
