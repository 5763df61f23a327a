namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfUserRank
{
    [XmlElement("UserRank")]
    public UserRank[]? UserRank;
}
