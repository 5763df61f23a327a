namespace DEZidaz;

public enum SplineControlStates
{
    NONE,
    SLOW,
    HALT,
    ACCELERATE,
}
