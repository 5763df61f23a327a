/*
 * Serves as the base of the criteria in a state's rule; XmlSerializer can only create subclasses
 * that are listed here, so a new one needs its own XmlInclude.
 */
namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Condition for the end of an item's state.</summary>
[XmlInclude(typeof(ItemStateCriteriaLength))]
[XmlInclude(typeof(ItemStateCriteriaConsumable))]
[XmlInclude(typeof(ItemStateCriteriaOverride))]
[XmlInclude(typeof(ItemStateCriteriaReplenishable))]
[XmlInclude(typeof(ItemStateCriteriaSpeedUpItem))]
[XmlInclude(typeof(ItemStateCriteriaExpiry))]
public class ItemStateCriteria
{
    /// <summary>
    /// Subclasses don't change this default, so a criterion created in code stays Length until this
    /// is set.
    /// </summary>
    public ItemStateCriteriaType Type = ItemStateCriteriaType.Length;
}
