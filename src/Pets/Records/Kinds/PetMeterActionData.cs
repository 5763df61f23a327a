namespace DEZidaz.Pet;

/// <summary>Effect of an action on a need.</summary>
[SceneRecord]
public class PetMeterActionData
{
    public PetActions _Action = PetActions.EATBOWL;
    public RaisedPetMeterType _MeterType;
    public float _Delta;
}
