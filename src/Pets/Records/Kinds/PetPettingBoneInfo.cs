namespace DEZidaz.Pet;

/// <summary>A body part that can be petted, and the pet's reaction.</summary>
[SceneRecord]
public class PetPettingBoneInfo
{
    public string _ParentBone = "";
    public string _BoneName = "";
    public Vector3 _Offset;
    public float _CollRadius;
    public string _Animation = "";
}
