namespace DEZidaz.Pet;

/// <summary>What a pet needs; kept by these names.</summary>
public enum RaisedPetMeterType
{
    HAPPINESS,
    HUNGER,
    ENERGY,
    CLEANESS,
}
