namespace DEZidaz.AI;

/// <summary>Conditions that <see cref="AIEvaluator_Conditions"/> can check.</summary>
public enum AIEvaluationType
{
    FAR_FROM_OWNER,
    NEAR_OWNER,
    PETPLAY_FAR_FROM_HOME,
    PET_ISNOT_ANGRY,
}
