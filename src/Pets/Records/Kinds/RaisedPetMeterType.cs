namespace DEZidaz.Pet;

/// <summary>Needs of a pet; records store them by these names.</summary>
public enum RaisedPetMeterType
{
    HAPPINESS,
    HUNGER,
    ENERGY,
    CLEANESS,
}
