namespace DEZidaz.NameSelection;

using System.Xml.Serialization;

/// <summary>A word from which display names are put together.</summary>
[XmlType("DisplayName", Namespace = XmlRecords.ServicesNamespace)]
public class DisplayName
{
    [XmlElement("ID")]
    public int? DisplayNameID;
    public string? Name;

    /// <summary>Position of the word in a name, from 1; null counts as 1.</summary>
    public int? Ordinal;
}
