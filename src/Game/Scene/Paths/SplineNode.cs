namespace DEZidaz;

/// <summary>Node of a <see cref="Spline"/>.</summary>
public class SplineNode
{
    public Vector3 mPoint;
    public Quaternion mQuat;

    /// <summary>Time at which the curve passes the node, from 0 to 1.</summary>
    public float mTime;

    /// <summary>1 divided by the duration of the section that starts here.</summary>
    public float mTimeFactor;

    /// <summary>Distance from the start of the curve.</summary>
    public float mDistance;
}
