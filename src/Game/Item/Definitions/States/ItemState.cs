namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>One of the states that an item passes through. Only the server works out which it is in.</summary>
public class ItemState
{
    public int ItemStateID;
    public string? Name;
    public ItemStateRule? Rule;
    public int Order;
    public int? AchievementID;

    [XmlElement("Rewards")]
    public AchievementReward[]? Rewards;
}
