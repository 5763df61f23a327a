/*
 * Carries rates that follow each other in XML without a wrapping element; the point type is
 * optional.
 */
namespace DEZidaz.Item;

using System.Xml.Serialization;

public class ItemStateCriteriaReplenishable : ItemStateCriteria
{
    public bool ApplyRank;
    public int? PointTypeID;

    [XmlElement("ReplenishableRates")]
    public ReplenishableRate[]? ReplenishableRates;
}
