/*
 * Needs only a period, besides the inherited type.
 */
namespace DEZidaz.Item;

public class ItemStateCriteriaLength : ItemStateCriteria
{
    public int Period;
}
