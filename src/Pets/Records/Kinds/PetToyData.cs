namespace DEZidaz.Pet;

/// <summary>Attachment point of an item, for pets of one age.</summary>
[SceneRecord]
public class PetToyData
{
    public PetToyType _PetToyType;
    public Vector3 _PositionOffset;
    public Vector3 _Rotation;
    public Vector3 _Scale = Vector3.One;
}
