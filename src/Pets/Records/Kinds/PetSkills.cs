namespace DEZidaz.Pet;

/// <summary>Skills that a pet learns from being cared for.</summary>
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
