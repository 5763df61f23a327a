namespace DEZidaz.AI;

public enum AICustomScriptFunctions
{
    NONE,
    ENABLE_ZZZ_PARTICLES,
    DISABLE_ZZZ_PARTICLES,
}
