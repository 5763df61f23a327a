/*
 * Wraps an XML list of UserRankData elements that follow directly under the root.
 */
namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfUserRankData
{
    [XmlElement("UserRankData")]
    public UserRankData[]? UserRank;
}
