namespace DEZidaz.Pet;

/// <summary>What a pet learns by being cared for.</summary>
public enum PetSkills
{
    EAT,
    PLAY,
    CARE,
    BATHE,
    SLEEP,
    FLY,
    BREATH,
}
