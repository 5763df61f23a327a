namespace DEZidaz.Avatar;

/// <summary>Medium in which an avatar moves.</summary>
public enum AvatarSubState
{
    NORMAL,
    SWIMMING,
    FLYING,
    SCUBA,
    DIVESUIT,
    GLIDING,
    SKATING,
    WALLCLIMB,
    UWSWIMMING,
}
