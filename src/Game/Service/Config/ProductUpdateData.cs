/*
 * Wraps upgrade addresses, read from repeated elements without an enclosing one.
 */
namespace DEZidaz;

using System.Xml.Serialization;

public class ProductUpdateData
{
    [XmlElement("ProductUpgradeURLData")]
    public ProductUpgradeURLData[]? ProductUpgradeURLs;
}
