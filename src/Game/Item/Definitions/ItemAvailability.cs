namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Period in which an item can be bought.</summary>
[XmlRoot("Availability")]
public class ItemAvailability
{
    [XmlElement("sdate")]
    public DateTime? StartDate;

    [XmlElement("edate")]
    public DateTime? EndDate;
}
