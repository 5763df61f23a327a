namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request that reports progress with several achievements.</summary>
[XmlRoot("ATSRQ")]
public class AchievementTaskSetRequest
{
    [XmlElement("as")]
    public AchievementTask[]? AchievementTaskSet;
}
