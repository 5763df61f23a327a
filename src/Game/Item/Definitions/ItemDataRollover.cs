/*
 * Joins the two names read from XML into one path; a null part becomes empty text, so the path
 * itself is never null.
 */
namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Voice-over with the item's name.</summary>
[XmlRoot("IRO")]
public class ItemDataRollover
{
    [XmlElement("d")]
    public string? DialogName;

    [XmlElement("b")]
    public string? Bundle;

    public string ResourceName => $"{Bundle}/{DialogName}";
}
