namespace DEZidaz.AI;

/// <summary>Whether a goal expires.</summary>
public enum AIDecayType
{
    TIME,
    NEVER,
}
