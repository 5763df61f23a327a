namespace DEZidaz.Avatar;

/// <summary>Phase of a flight.</summary>
public enum FlyingState
{
    Grounded,
    TakeOff,
    Normal,
    Hover,
    TakeOffGliding,
    SkimOverWater,
}
