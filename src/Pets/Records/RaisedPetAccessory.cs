namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Something that a pet wears, or wore: then it is without a model.</summary>
[XmlRoot("RPAC")]
public class RaisedPetAccessory
{
    /// <summary>The name of a <see cref="RaisedPetAccType"/>.</summary>
    [XmlElement("tp")]
    public string? Type;

    /// <summary>The model's address, "&amp;" and the item's number.</summary>
    [XmlElement("g")]
    public string? Geometry;

    [XmlElement("t")]
    public string? Texture;

    /// <summary>The row of the child's inventory that it comes from.</summary>
    [XmlElement("uiid")]
    public int? UserInventoryCommonID;

    [XmlElement("uid")]
    public UserItemData? UserItemData;
}
