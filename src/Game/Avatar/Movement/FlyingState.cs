namespace DEZidaz.Avatar;

/// <summary>The phase of a flight.</summary>
public enum FlyingState
{
    Grounded,
    TakeOff,
    Normal,
    Hover,
    TakeOffGliding,
    SkimOverWater,
}
