/*
 * Has the same fields as ItemStateCriteriaConsumable, but is a separate type in XML.
 */
namespace DEZidaz.Item;

public class ItemStateCriteriaOverride : ItemStateCriteria
{
    public int ItemID;
    public bool ConsumeUses;
    public int Amount;
}
