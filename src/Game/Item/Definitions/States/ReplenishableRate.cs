/*
 * Describes one entry in the rates of ItemStateCriteriaReplenishable; its rank may be absent.
 */
namespace DEZidaz.Item;

public class ReplenishableRate
{
    public int Uses;
    public double Rate;
    public int MaxUses;
    public int? Rank;
}
