namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot(Namespace = XmlRecords.ServicesNamespace)]
public class ArrayOfMessageInfo
{
    [XmlElement("MessageInfo")]
    public MessageInfo[]? MessageInfo;
}
