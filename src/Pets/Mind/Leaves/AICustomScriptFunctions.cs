namespace DEZidaz.AI;

/// <summary>Functions that <see cref="AIBehavior_CustomScriptedFunctions"/> can name.</summary>
public enum AICustomScriptFunctions
{
    NONE,
    ENABLE_ZZZ_PARTICLES,
    DISABLE_ZZZ_PARTICLES,
}
