namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user as others see them: looks, name and standings.</summary>
public class AvatarDisplayData
{
    public AvatarData? AvatarData;
    [XmlElement(Namespace = XmlRecords.ServicesNamespace)] public UserInfo? UserInfo;
    [XmlElement("Achievements")] public UserAchievementInfo[]? Achievements;
}
