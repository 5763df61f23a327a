namespace DEZidaz.Pet;

/// <summary>Where an effect of something worn sits.</summary>
[SceneRecord]
public class FXTransform
{
    public Transform? _SpecialFX;
    public string _Bone = "";
    public Vector3 _Offset;
    public Vector3 _Rotation;
}
