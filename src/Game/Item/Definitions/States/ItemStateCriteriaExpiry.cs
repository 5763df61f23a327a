/*
 * Pairs a period with the id of an end state.
 */
namespace DEZidaz.Item;

public class ItemStateCriteriaExpiry : ItemStateCriteria
{
    public int Period;
    public int EndStateID;
}
