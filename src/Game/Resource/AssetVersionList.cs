namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("AVL")]
public class AssetVersionList
{
    [XmlElement("A")]
    public AssetVersion[]? AssetVersions;
}
