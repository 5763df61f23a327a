namespace DEZidaz.Pet;

/// <summary>Scale of a bone, or of the whole body if no bone is named.</summary>
[SceneRecord]
public class PetAgeBoneData
{
    public string _BoneName = "";
    public Vector3 _Scale = Vector3.One;
}
