namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("RAD")]
public class RankAttributeData
{
    /// <summary>The rank's number among all kinds.</summary>
    [XmlElement("r")]
    public int RankID;

    [XmlElement("a")]
    public RankAttribute[]? Attributes;
}
