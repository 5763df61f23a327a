namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>A thing that has come or moved, on its way to the server.</summary>
[XmlRoot("UIPSR")]
public class UserItemPositionSetRequest : UserItemPosition
{
    /// <summary>Which thing of the same save it stands in, while that one has no id.</summary>
    [XmlElement("pix")]
    public int? ParentIndex;

    [XmlIgnore]
    public SceneObject? _ParentObject;

    [XmlIgnore]
    public UserItemData? _UserItem;
}
