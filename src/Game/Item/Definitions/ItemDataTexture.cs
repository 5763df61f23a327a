namespace DEZidaz.Item;

using System.Xml.Serialization;

[XmlRoot("IT")]
public class ItemDataTexture
{
    /// <summary>"folder/archive/asset"</summary>
    [XmlElement("n")]
    public string? TextureName;

    [XmlElement("t")]
    public string? TextureTypeName;

    [XmlElement("x")]
    public float? OffsetX;

    [XmlElement("y")]
    public float? OffsetY;
}
