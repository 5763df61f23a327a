namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>The voice that names the item.</summary>
[XmlRoot("IRO")]
public class ItemDataRollover
{
    [XmlElement("d")]
    public string? DialogName;

    [XmlElement("b")]
    public string? Bundle;

    public string ResourceName => $"{Bundle}/{DialogName}";
}
