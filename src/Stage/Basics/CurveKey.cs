namespace Zidaz;

/// <summary>Keyframe of a <see cref="Curve"/>, with its incoming and outgoing tangent (slope).</summary>
public record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);
