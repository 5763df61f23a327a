namespace DEZidaz;

/// <summary>Steps of a <see cref="SplineControlModifier"/>.</summary>
public enum SplineControlStates
{
    NONE,
    SLOW,
    HALT,
    ACCELERATE,
}
