/*
 * Combines the outcome with the item's state and any rewards, which both stay null if the XML has
 * no such elements.
 */
namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Response to a <see cref="SetNextItemStateRequest"/>.</summary>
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
