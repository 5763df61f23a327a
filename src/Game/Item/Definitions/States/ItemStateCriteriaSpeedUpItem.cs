/*
 * Combines an item and its amount with an end state and the settings for speeding up.
 */
namespace DEZidaz.Item;

public class ItemStateCriteriaSpeedUpItem : ItemStateCriteria
{
    public int ItemID;
    public bool ConsumeUses;
    public int Amount;
    public bool ChangeState;
    public int EndStateID;
    public int SpeedUpCapacity;
    public bool SpeedUpUses;
}
