namespace DEZidaz;

/// <summary>A point of a <see cref="Spline"/>.</summary>
public class SplineNode
{
    public Vector3 mPoint;
    public Quaternion mQuat;

    /// <summary>On the curve, from 0 to 1.</summary>
    public float mTime;

    /// <summary>One over the time of the section that begins here.</summary>
    public float mTimeFactor;

    /// <summary>Along the curve, from its start.</summary>
    public float mDistance;
}
