namespace DEZidaz.Room;

/// <summary>Default item that comes with a room, or with the house itself.</summary>
[SceneRecord]
public class DefaultObjectData
{
    public int _ItemID;

    /// <summary>Marker of the item's position in its room.</summary>
    public Transform? _Marker;

    public DefaultObjectData() { }

    public DefaultObjectData(int itemID, Vector3 position, Vector3 rotation)
    {
        _ItemID = itemID;
        pPosition = position;
        pRotation = rotation;
    }

    public DefaultObjectData(int itemID, Transform marker)
    {
        _ItemID = itemID;
        _Marker = marker;
    }

    /// <summary>Position for an item without a marker.</summary>
    public Vector3 pPosition { get; set; }

    /// <summary>Rotation for an item without a marker, in degrees.</summary>
    public Vector3 pRotation { get; set; }

    public SceneObject? pParentObject { get; set; }
}
