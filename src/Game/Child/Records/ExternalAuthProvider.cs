/*
 * Gives each login provider the number that represents it in XML.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>External login providers.</summary>
public enum ExternalAuthProvider
{
    [XmlEnum("1")]
    Facebook = 1,

    [XmlEnum("2")]
    VK = 2,

    [XmlEnum("3")]
    Kongregate = 3,
}
