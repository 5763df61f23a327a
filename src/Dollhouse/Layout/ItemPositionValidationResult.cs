/*
 * Lists the seven outcomes of a layout check; each XmlEnum text repeats its member's number, so
 * the XML holds digits instead of names.
 */
namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Result of the server's validation of a room's layout.</summary>
public enum ItemPositionValidationResult
{
    [XmlEnum("1")]
    Valid = 1,

    [XmlEnum("2")]
    PositionIDInNewItem = 2,

    [XmlEnum("3")]
    PositionIDInvalid = 3,

    [XmlEnum("4")]
    ParentIndexOutofRange = 4,

    [XmlEnum("5")]
    ParentIndexInvalid = 5,

    [XmlEnum("6")]
    CommonInventoryIDInvalid = 6,

    [XmlEnum("7")]
    ParentIDInvalid = 7,
}
