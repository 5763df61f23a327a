namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("ATSRQ")]
public class AchievementTaskSetRequest
{
    [XmlElement("as")]
    public AchievementTask[]? AchievementTaskSet;
}
