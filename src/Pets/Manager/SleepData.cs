namespace DEZidaz.Pet;

/// <summary>Sleeping place for pets of one stage and gender.</summary>
[SceneRecord]
public class SleepData
{
    /// <summary>NONE for all pets without a place of their own.</summary>
    public RaisedPetStage _PetStage;
    public Gender _Gender;
    public Transform? _Marker;
    public Vector3 _Offset;

    internal static SleepData? Find(List<SleepData> beds, RaisedPetData pet) =>
        beds.Find(bed => bed._PetStage == pet.pStage && bed._Gender == pet.Gender)
        ?? beds.Find(bed => bed._PetStage == RaisedPetStage.NONE);
}
