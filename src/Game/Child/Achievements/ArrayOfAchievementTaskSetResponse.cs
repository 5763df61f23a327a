namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Server responses to several reports of progress, in the same order.</summary>
[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfAchievementTaskSetResponse
{
    [XmlElement("AchievementTaskSetResponse")]
    public AchievementTaskSetResponse[]? AchievementTaskSetResponse;
}
