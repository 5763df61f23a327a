namespace DEZidaz;

/// <summary>Migration step for saved houses: adds or removes one room.</summary>
[SceneRecord]
public class VersionAction
{
    public VersionActionType _Type;
    public Vector3 _Position;
    public int _ItemID;
}
