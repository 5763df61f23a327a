namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>One answer for each report, in their order.</summary>
[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfAchievementTaskSetResponse
{
    [XmlElement("AchievementTaskSetResponse")]
    public AchievementTaskSetResponse[]? AchievementTaskSetResponse;
}
