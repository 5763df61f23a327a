namespace DEZidaz.Avatar;

/// <summary>Object that is attached to an avatar's hand, or to another bone.</summary>
[SceneRecord]
public class EquipObject
{
    public string _Name = "";
    public Template? _Object;
    public string _Bone = "";
    public Vector3 _Offset;
    public Vector3 _Rotation;
}
