/*
 * Receives a list of achievement records from XML, as repeated elements without a wrapper.
 */
namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfUserAchievementInfo
{
    [XmlElement("UserAchievementInfo")]
    public UserAchievementInfo[]? UserAchievementInfo;
}
