namespace DEZidaz;

/// <summary>One change that a newer game makes to houses that stand already.</summary>
[SceneRecord]
public class VersionAction
{
    public VersionActionType _Type;
    public Vector3 _Position;
    public int _ItemID;
}
