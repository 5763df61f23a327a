namespace Zidaz;

/// <summary>Phase of a touch. Began, Ended and Canceled last one tick.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}
