namespace DEZidaz.Pet;

/// <summary>Attachment of an accessory's particle effect to a bone.</summary>
[SceneRecord]
public class FXTransform
{
    public Transform? _SpecialFX;
    public string _Bone = "";
    public Vector3 _Offset;
    public Vector3 _Rotation;
}
