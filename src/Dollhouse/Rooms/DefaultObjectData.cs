namespace DEZidaz.Room;

/// <summary>A thing that comes with a room, or with the whole house.</summary>
[SceneRecord]
public class DefaultObjectData
{
    public int _ItemID;

    /// <summary>Its place in the room that brings it.</summary>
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

    /// <summary>Its place if there is no marker.</summary>
    public Vector3 pPosition { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3 pRotation { get; set; }

    public SceneObject? pParentObject { get; set; }
}
