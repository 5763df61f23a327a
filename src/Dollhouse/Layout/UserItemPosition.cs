namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>A thing that stands, hangs or is glued somewhere in a child's rooms.</summary>
[XmlRoot("UIP")]
public class UserItemPosition
{
    /// <summary>The server's id of the place; none until it has taken it.</summary>
    [XmlElement("id")]
    public int? UserItemPositionID;

    /// <summary>The row of the bag from which the thing came; none for what a room brings along.</summary>
    [XmlElement("uicid")]
    public int? UserInventoryCommonID;

    /// <summary>Only the server fills it in.</summary>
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

    /// <summary>The thing on or in which it stands, as furniture in its room.</summary>
    [XmlElement("pid")]
    public int? ParentID;

    /// <summary>The game states it for what no row of the bag stands for.</summary>
    [XmlElement("iid")]
    public int? ItemID;

    [XmlElement("uses")]
    public int? Uses;

    [XmlElement("invmdate")]
    public DateTime InvLastModifiedDate;

    [XmlElement("uis")]
    public UserItemState? UserItemState;

    /// <summary>What stands there in the scene.</summary>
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

    /// <summary>In degrees.</summary>
    [XmlIgnore]
    public Vector3 pRotation => new((float)(RotationX ?? 0), (float)(RotationY ?? 0), (float)(RotationZ ?? 0));

    /// <summary>Takes place and turn over as they are sent: with three decimals.</summary>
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
