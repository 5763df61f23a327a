namespace Zidaz;

/// <summary>Path through waypoints, smoothed by a spline. The waypoints move with the object, and several followers can share the path.</summary>
public sealed class WaypointPath : Component
{
    /// <summary>Number of line segments between two neighboring waypoints.</summary>
    private const int Pieces = 24;

    private Vector3[] mCurve = [];
    private float[] mDistances = [];
    private Matrix4x4 mWorld;

    /// <summary>Waypoints in local space. Assign the array again after changing it.</summary>
    public Vector3[] Points
    {
        get;
        set
        {
            field = value;
            mCurve = [];
        }
    } = [];

    public int Count => Points.Length;

    /// <summary>Length in world units, like all distances in this class.</summary>
    public float Length
    {
        get
        {
            Measure();
            return mDistances.Length == 0 ? 0 : mDistances[^1];
        }
    }

    /// <summary>Returns the position of a waypoint in world space.</summary>
    public Vector3 GetPoint(int index) => Transform.ToWorld(Points[index]);

    /// <summary>Returns the world position at a fraction of the path's length.</summary>
    public Vector3 At(float fraction) => AtDistance(fraction * Length, out _);

    /// <summary>Returns the distance of a waypoint from the start of the path.</summary>
    internal float DistanceOf(int index)
    {
        Measure();
        return mDistances[index * Pieces];
    }

    internal Vector3 AtDistance(float distance, out Vector3 direction)
    {
        Measure();
        direction = Vector3.Zero;
        if (mCurve.Length == 0)
            return Transform.Position;
        if (mCurve.Length == 1)
            return mCurve[0];
        distance = Math.Clamp(distance, 0, mDistances[^1]);
        var found = Array.BinarySearch(mDistances, distance);
        var next = Math.Clamp(found < 0 ? ~found : found, 1, mCurve.Length - 1);
        direction = mCurve[next] - mCurve[next - 1];
        var length = mDistances[next] - mDistances[next - 1];
        return mCurve[next - 1] + direction * (length == 0 ? 0 : (distance - mDistances[next - 1]) / length);
    }

    private void Measure()
    {
        var world = Transform.World;
        if (Points.Length == 0 || mCurve.Length > 0 && mWorld == world)
            return;
        mWorld = world;
        mCurve = new Vector3[(Points.Length - 1) * Pieces + 1];
        mDistances = new float[mCurve.Length];
        for (var i = 0; i < mCurve.Length; i++)
        {
            mCurve[i] = Vector3.Transform(Curve(i / Pieces, i % Pieces / (float)Pieces), world);
            if (i > 0)
                mDistances[i] = mDistances[i - 1] + Vector3.Distance(mCurve[i - 1], mCurve[i]);
        }
    }

    /// <summary>Catmull-Rom spline between two waypoints.</summary>
    private Vector3 Curve(int index, float part)
    {
        if (part == 0)
            return Points[index];
        var b = Points[index];
        var c = Points[index + 1];
        var a = index > 0 ? Points[index - 1] : b;
        var d = index + 2 < Points.Length ? Points[index + 2] : c;
        var t2 = part * part;
        var t3 = part * part * part;
        return .5f * (2 * b + (c - a) * part + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3);
    }
}
