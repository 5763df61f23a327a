/*
 * Plain data that arrives with GameDataConfig. The lists of names start empty, so they can be
 * searched without a null check, whereas SpecialZoneData is null until it is set.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Rules for joining the levels of a shared world.</summary>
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
