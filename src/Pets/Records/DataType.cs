/*
 * Numbers the types for XML, which carries the digits from XmlEnum and not the member names, so a
 * member can be renamed without changing stored data. No member is 0, so an unset DataType matches
 * none of them.
 */
namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Data type of an attribute whose value is stored as text.</summary>
public enum DataType
{
    [XmlEnum("1")]
    BOOL = 1,

    [XmlEnum("2")]
    BYTE = 2,

    [XmlEnum("3")]
    CHAR = 3,

    [XmlEnum("4")]
    DECIMAL = 4,

    [XmlEnum("5")]
    DOUBLE = 5,

    [XmlEnum("6")]
    FLOAT = 6,

    [XmlEnum("7")]
    INT = 7,

    [XmlEnum("8")]
    LONG = 8,

    [XmlEnum("9")]
    SBYTE = 9,

    [XmlEnum("10")]
    SHORT = 10,

    [XmlEnum("11")]
    STRING = 11,

    [XmlEnum("12")]
    UINT = 12,

    [XmlEnum("13")]
    ULONG = 13,

    [XmlEnum("14")]
    USHORT = 14,
}
