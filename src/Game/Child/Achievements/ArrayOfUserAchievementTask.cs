/*
 * Holds the UserAchievementTask elements directly below the root, as UserAchievementTask.Get hands
 * them on.
 */
namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfUserAchievementTask
{
    [XmlElement("UserAchievementTask")]
    public UserAchievementTask[]? UserAchievementTask;
}
