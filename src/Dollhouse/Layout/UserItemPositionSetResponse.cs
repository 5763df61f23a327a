namespace DEZidaz.Room;

using System.Xml.Serialization;

[XmlRoot("UIPSRS")]
public class UserItemPositionSetResponse
{
    [XmlElement("s")]
    public bool Success;

    /// <summary>In the order in which the new things were sent.</summary>
    [XmlElement("ids")]
    public int[]? CreatedUserItemPositionIDs;

    [XmlElement("r")]
    public ItemPositionValidationResult Result = ItemPositionValidationResult.Valid;

    [XmlElement("uciis")]
    public UserItemState[]? UserItemStates;
}
