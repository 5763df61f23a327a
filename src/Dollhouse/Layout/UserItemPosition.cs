namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Placed item: a room, furniture or a wallpaper, with its position in the child's house.</summary>
[XmlRoot("UIP")]
public class UserItemPosition
{
    /// <summary>ID of the entry on the server; null until it has been saved.</summary>
    [XmlElement("id")]
    public int? UserItemPositionID;

    /// <summary>Inventory row from which the item was taken; null for the default items of a room.</summary>
    [XmlElement("uicid")]
    public int? UserInventoryCommonID;

    /// <summary>Definition of the item; null in requests.</summary>
    [XmlElement("i")]
    public ItemData? Item;

    [XmlElement("px")]
    public double? PositionX;

    [XmlElement("py")]
    public double? PositionY;

    [XmlElement("pz")]
    public double? PositionZ;

    [XmlElement("rx")]
    public double? RotationX;

    [XmlElement("ry")]
    public double? RotationY;

    [XmlElement("rz")]
    public double? RotationZ;

    /// <summary>ID of the parent entry, for instance of the room in which furniture stands.</summary>
    [XmlElement("pid")]
    public int? ParentID;

    /// <summary>Sent by the game for items without an inventory row.</summary>
    [XmlElement("iid")]
    public int? ItemID;

    [XmlElement("uses")]
    public int? Uses;

    [XmlElement("invmdate")]
    public DateTime InvLastModifiedDate;

    [XmlElement("uis")]
    public UserItemState? UserItemState;

    /// <summary>The item's object in the scene.</summary>
    [XmlIgnore]
    public SceneObject? _Object;

    public UserItemPosition() { }

    public UserItemPosition(ItemData item, Vector3 position, Vector3 rotation)
    {
        Item = item;
        PositionX = position.X;
        PositionY = position.Y;
        PositionZ = position.Z;
        RotationX = rotation.X;
        RotationY = rotation.Y;
        RotationZ = rotation.Z;
    }

    [XmlIgnore]
    public Vector3 pPosition => new((float)(PositionX ?? 0), (float)(PositionY ?? 0), (float)(PositionZ ?? 0));

    /// <summary>Rotation in degrees.</summary>
    [XmlIgnore]
    public Vector3 pRotation => new((float)(RotationX ?? 0), (float)(RotationY ?? 0), (float)(RotationZ ?? 0));

    /// <summary>Sets position and rotation, rounded to three decimals like in the requests.</summary>
    public void Place(Vector3 position, Vector3 rotation)
    {
        PositionX = Round(position.X);
        PositionY = Round(position.Y);
        PositionZ = Round(position.Z);
        RotationX = Round(rotation.X);
        RotationY = Round(rotation.Y);
        RotationZ = Round(rotation.Z);
    }

    private static double Round(float value) => Math.Round(value, 3, MidpointRounding.ToEven);
}
