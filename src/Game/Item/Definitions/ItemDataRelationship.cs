namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>A link to another item: "Bundle", "Prize", "Prereq", "GroupParent" or "GroupChild".</summary>
[XmlRoot("IRE")]
public class ItemDataRelationship
{
    [XmlElement("t")]
    public string? Type;

    [XmlElement("id")]
    public int ItemId;

    /// <summary>How often a prize is drawn, compared with the others.</summary>
    [XmlElement("wt")]
    public int Weight;
}
