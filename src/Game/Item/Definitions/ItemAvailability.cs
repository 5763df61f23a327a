namespace DEZidaz.Item;

using System.Xml.Serialization;

[XmlRoot("Availability")]
public class ItemAvailability
{
    [XmlElement("sdate")]
    public DateTime? StartDate;

    [XmlElement("edate")]
    public DateTime? EndDate;
}
