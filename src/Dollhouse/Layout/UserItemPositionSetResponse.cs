namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Response to a save of a room's layout.</summary>
[XmlRoot("UIPSRS")]
public class UserItemPositionSetResponse
{
    [XmlElement("s")]
    public bool Success;

    /// <summary>IDs of the new entries, in the order in which they were sent.</summary>
    [XmlElement("ids")]
    public int[]? CreatedUserItemPositionIDs;

    [XmlElement("r")]
    public ItemPositionValidationResult Result = ItemPositionValidationResult.Valid;

    [XmlElement("uciis")]
    public UserItemState[]? UserItemStates;
}
