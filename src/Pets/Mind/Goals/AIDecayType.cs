namespace DEZidaz.AI;

public enum AIDecayType
{
    TIME,
    NEVER,
}
