/*
 * Tells a user's gender, which XML writes as a digit from 0 to 2.
 */
namespace DEZidaz;

using System.Xml.Serialization;

public enum Gender
{
    [XmlEnum("0")]
    Unknown,

    [XmlEnum("1")]
    Male,

    [XmlEnum("2")]
    Female,
}
