namespace DEZidaz.Room;

using System.Xml.Serialization;

public class SetNextItemStateResult
{
    [XmlElement("UIS")]
    public UserItemState? UserItemState;

    [XmlElement("RS")]
    public AchievementReward[]? Rewards;

    [XmlElement("S")]
    public bool Success;

    [XmlElement("EC")]
    public ItemStateChangeError ErrorCode;
}
