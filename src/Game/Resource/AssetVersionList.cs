namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Version list of all content files.</summary>
[XmlRoot("AVL")]
public class AssetVersionList
{
    [XmlElement("A")]
    public AssetVersion[]? AssetVersions;
}
