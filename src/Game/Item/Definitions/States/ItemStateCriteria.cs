namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>What has to be so for a state to end.</summary>
[XmlInclude(typeof(ItemStateCriteriaLength))]
[XmlInclude(typeof(ItemStateCriteriaConsumable))]
[XmlInclude(typeof(ItemStateCriteriaOverride))]
[XmlInclude(typeof(ItemStateCriteriaReplenishable))]
[XmlInclude(typeof(ItemStateCriteriaSpeedUpItem))]
[XmlInclude(typeof(ItemStateCriteriaExpiry))]
public class ItemStateCriteria
{
    public ItemStateCriteriaType Type = ItemStateCriteriaType.Length;
}
