namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>What follows the current state of an item.</summary>
public enum StateTransition
{
    [XmlEnum("1")]
    NextState = 1,

    [XmlEnum("2")]
    Completion,

    [XmlEnum("3")]
    Deletion,

    [XmlEnum("4")]
    InitialState,

    [XmlEnum("5")]
    Expired,
}
