namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Link to another item, of the type "Bundle", "Prize", "Prereq", "GroupParent" or "GroupChild".</summary>
[XmlRoot("IRE")]
public class ItemDataRelationship
{
    [XmlElement("t")]
    public string? Type;

    [XmlElement("id")]
    public int ItemId;

    /// <summary>Probability of a prize, relative to the others.</summary>
    [XmlElement("wt")]
    public int Weight;
}
