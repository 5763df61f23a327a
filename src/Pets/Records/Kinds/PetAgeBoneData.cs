namespace DEZidaz.Pet;

/// <summary>How large one part of the body is; without a name the whole one.</summary>
[SceneRecord]
public class PetAgeBoneData
{
    public string _BoneName = "";
    public Vector3 _Scale = Vector3.One;
}
