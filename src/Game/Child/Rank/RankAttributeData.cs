namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Attributes of one rank.</summary>
[XmlRoot("RAD")]
public class RankAttributeData
{
    /// <summary>Global id of the rank, which is unique among all kinds.</summary>
    [XmlElement("r")]
    public int RankID;

    [XmlElement("a")]
    public RankAttribute[]? Attributes;
}
