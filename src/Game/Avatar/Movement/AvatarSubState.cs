namespace DEZidaz.Avatar;

/// <summary>In what an avatar moves.</summary>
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
