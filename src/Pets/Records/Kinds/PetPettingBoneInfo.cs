namespace DEZidaz.Pet;

/// <summary>A spot where a pet can be stroked, and how it likes that.</summary>
[SceneRecord]
public class PetPettingBoneInfo
{
    public string _ParentBone = "";
    public string _BoneName = "";
    public Vector3 _Offset;
    public float _CollRadius;
    public string _Animation = "";
}
