namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Texture of an item, with its type and offset.</summary>
[XmlRoot("IT")]
public class ItemDataTexture
{
    /// <summary>Address of the texture: "folder/archive/asset".</summary>
    [XmlElement("n")]
    public string? TextureName;

    [XmlElement("t")]
    public string? TextureTypeName;

    [XmlElement("x")]
    public float? OffsetX;

    [XmlElement("y")]
    public float? OffsetY;
}
