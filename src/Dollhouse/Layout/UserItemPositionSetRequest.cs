namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Request to add or move an item in a room.</summary>
[XmlRoot("UIPSR")]
public class UserItemPositionSetRequest : UserItemPosition
{
    /// <summary>Index of the parent in the same save, for a parent that has no ID yet.</summary>
    [XmlElement("pix")]
    public int? ParentIndex;

    [XmlIgnore]
    public SceneObject? _ParentObject;

    [XmlIgnore]
    public UserItemData? _UserItem;
}
