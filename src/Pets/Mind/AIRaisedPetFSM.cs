namespace DEZidaz.AI;

/// <summary>Top-level AI states of a pet.</summary>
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
