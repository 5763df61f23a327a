/*
 * Holds the AchievementTaskInfo elements that stand directly below the root, without a list
 * element around them.
 */
namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfAchievementTaskInfo
{
    [XmlElement("AchievementTaskInfo")]
    public AchievementTaskInfo[]? AchievementTaskInfos;
}
