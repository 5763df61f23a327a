namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Graphics setting that the player can choose, with its default.</summary>
public class GraphicsProperty
{
    public string? Default;

    /// <summary>Possible values, separated by commas.</summary>
    public string? Available;

    [XmlIgnore]
    public string[]? pAvailableSettings => string.IsNullOrEmpty(Available) ? null : Available.Split(',');
}
