namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Which levels of a shared world can be joined, and how.</summary>
public class MMOLevelData
{
    public List<string> Zones = [];
    public List<string> PlayerOwnedLevels = [];
    public List<string> JoinNotAllowedLevels = [];
    public List<string> MMOFullLevels = [];
    public List<string> MultiRoomZones = [];
    public List<string> RacingLevels = [];

    [XmlElement("SpecialZoneData")]
    public List<SpecialZoneData>? SpecialZoneData;
}
