namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A choice that the player has, and what holds without one.</summary>
public class GraphicsProperty
{
    public string? Default;

    /// <summary>Joined with ",".</summary>
    public string? Available;

    [XmlIgnore]
    public string[]? pAvailableSettings => string.IsNullOrEmpty(Available) ? null : Available.Split(',');
}
