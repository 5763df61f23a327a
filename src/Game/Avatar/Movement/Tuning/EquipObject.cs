namespace DEZidaz.Avatar;

/// <summary>An object in an avatar's hand, or at another bone.</summary>
[SceneRecord]
public class EquipObject
{
    public string _Name = "";
    public Template? _Object;
    public string _Bone = "";
    public Vector3 _Offset;
    public Vector3 _Rotation;
}
