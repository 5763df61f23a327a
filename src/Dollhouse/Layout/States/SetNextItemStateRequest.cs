/*
 * Names the placed item to advance by its inventory and position IDs, under short XML element
 * names that must stay as they are.
 */
namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Request to move a placed item to its next state.</summary>
public class SetNextItemStateRequest
{
    [XmlElement("PGID")]
    public int ProductGroupID;

    [XmlElement("UID")]
    public Guid UserID;

    [XmlElement("CIID")]
    public int UserInventoryCommonID;

    [XmlElement("UIPID")]
    public int UserItemPositionID;

    [XmlElement("OSC")]
    public bool OverrideStateCriteria;

    /// <summary>
    /// Written as one CICS element per entry without a wrapper; an empty list writes none.
    /// </summary>
    [XmlElement("CICS")]
    public List<CommonInventoryConsumable> CommonInventoryConsumables = [];

    [XmlElement("SID")]
    public int StoreID;
}
