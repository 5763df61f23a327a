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

    /// <summary>Of its model; empty for none.</summary>
    internal string Address => Geometry?.Split('&')[0] ?? "";

    /// <summary>0 for nothing.</summary>
    internal int ItemID => Geometry?.Split('&') is [_, var item, ..] ? PetTexts.ReadNumber(item) : 0;

    internal void Set(string address, string? texture, int itemID)
    {
        Geometry = $"{address}&{PetTexts.Write(itemID)}";
        Texture = texture;
    }

    internal void Clear()
    {
        Geometry = "";
        Texture = "";
    }
}
