/*
 * Numbers the kinds of criteria; XML contains the digit instead of the name, so each XmlEnum text
 * must match its value.
 */
namespace DEZidaz.Item;

using System.Xml.Serialization;

public enum ItemStateCriteriaType
{
    [XmlEnum("1")]
    Length = 1,

    [XmlEnum("2")]
    ConsumableItem,

    [XmlEnum("3")]
    ReplenishableItem,

    [XmlEnum("4")]
    SpeedUpItem,

    [XmlEnum("5")]
    StateExpiry,
}
