/*
 * Reports the outcome as both a flag and a status; if the XML lacks STA, Status stays 0, which
 * SetSpeedUpItemStatus doesn't name.
 */
namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Response to a <see cref="SetSpeedUpItemRequest"/>.</summary>
[XmlRoot("SetSpeedUpItemResult")]
public class SetSpeedUpItemResult
{
    [XmlElement("CIID")]
    public int CommonInventoryID;

    [XmlElement("AMT")]
    public int Amount;

    [XmlElement("USES")]
    public bool Uses;

    [XmlElement("S")]
    public bool Success;

    [XmlElement("STA")]
    public SetSpeedUpItemStatus Status;
}
