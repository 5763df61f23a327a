namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.PlaceholderNamespace)]
public class ArrayOfRankAttributeData
{
    [XmlElement("RankAttributeData")]
    public RankAttributeData[]? RankAttributeData;
}
