namespace DEZidaz.Pet;

/// <summary>How an action changes a need.</summary>
[SceneRecord]
public class PetMeterActionData
{
    public PetActions _Action = PetActions.EATBOWL;
    public RaisedPetMeterType _MeterType;
    public float _Delta;
}
