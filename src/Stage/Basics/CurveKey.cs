namespace Zidaz;

/// <summary>A point of a curve with its slopes before and after it.</summary>
public record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);
