namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>State in the life cycle of an item. Only the server determines which one is current.</summary>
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
