/*
 * Holds the strings of an ArrayOfString document, whose string elements follow directly under the
 * root.
 */
namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("ArrayOfString", Namespace = XmlRecords.ServicesNamespace)]
public class ChildListInfo
{
    [XmlElement("string")]
    public List<string>? ChildInfo;
}
