/*
 * Adds an item, an amount and a flag for consuming uses.
 */
namespace DEZidaz.Item;

public class ItemStateCriteriaConsumable : ItemStateCriteria
{
    public int ItemID;
    public bool ConsumeUses;
    public int Amount;
}
