namespace DEZidaz.AI;

/// <summary>What a pet is about.</summary>
public enum AIRaisedPetFSM
{
    NORMAL,
    PET_PLAY,
    MOUNTED,
    SCIENCE_LAB,
    CINEMATIC,
    REST,
    CUSTOM,
    IDLE,
    SWIMMING,
    NAVMESHFOLLOW,
    SPLINEFOLLOW,
}
