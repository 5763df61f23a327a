namespace DEZidaz.NameSelection;

using System.Xml.Serialization;

/// <summary>A word that names are put together from.</summary>
[XmlType("DisplayName", Namespace = XmlRecords.ServicesNamespace)]
public class DisplayName
{
    [XmlElement("ID")]
    public int? DisplayNameID;
    public string? Name;

    /// <summary>The first word of a name, the second …; the first without one.</summary>
    public int? Ordinal;
}
