namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Accessory slot in a pet's record. It is empty if there is no model.</summary>
[XmlRoot("RPAC")]
public class RaisedPetAccessory
{
    /// <summary>Name of a <see cref="RaisedPetAccType"/>.</summary>
    [XmlElement("tp")]
    public string? Type;

    /// <summary>The model's address and the item ID, separated by "&amp;".</summary>
    [XmlElement("g")]
    public string? Geometry;

    [XmlElement("t")]
    public string? Texture;

    /// <summary>Row of the child's inventory that the item comes from.</summary>
    [XmlElement("uiid")]
    public int? UserInventoryCommonID;

    [XmlElement("uid")]
    public UserItemData? UserItemData;

    /// <summary>Address of the model; empty for none.</summary>
    internal string Address => Geometry?.Split('&')[0] ?? "";

    /// <summary>Item ID; 0 for none.</summary>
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
