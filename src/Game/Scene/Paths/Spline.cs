namespace DEZidaz;

/// <summary>
/// Smooth curve through nodes (a Catmull-Rom spline), open or closed, sampled by time (0 to 1) or by distance. In a closed curve, node 0
/// has the time 1, at which the curve returns to it. Call <see cref="RecalculateSpline"/> after changing nodes.
/// </summary>
public class Spline
{
    private const int mNumSample = 3000;
    private const int PathNodes = 10;
    private const float Tiny = .00001f;

    public SplineNode[] mNodes;
    public int mNumNodes;
    public float mLinearLength;
    public bool mLooping;

    /// <summary>Makes the times of the nodes proportional to their distance along the curve.</summary>
    public bool mConstSpeed;

    /// <summary>Rotation follows the tangent of the curve.</summary>
    public bool mAlignTangent;

    /// <summary>Rotation is interpolated between those of the nodes.</summary>
    public bool mHasQ;

    public Spline(int numCtrolPts, bool looping, bool constSpeed, bool alignTangent, bool hasQ)
    {
        mNodes = new SplineNode[numCtrolPts];
        for (var i = 0; i < numCtrolPts; i++)
            mNodes[i] = new SplineNode();
        mNumNodes = numCtrolPts;
        mLooping = looping;
        mConstSpeed = constSpeed;
        mAlignTangent = alignTangent;
        mHasQ = hasQ;
    }

    public Spline(
        Vector3[] ctrlPoints,
        Quaternion[]? ctrlQuats,
        float[]? ctrlTimes,
        bool looping,
        bool constSpeed,
        bool alignTangent
    )
        : this(ctrlPoints.Length, looping, constSpeed, alignTangent, ctrlQuats is { Length: > 0 })
    {
        for (var i = 0; i < ctrlPoints.Length; i++)
            SetControlPoint(
                i,
                ctrlPoints[i],
                i < ctrlQuats?.Length ? ctrlQuats[i] : default,
                i < ctrlTimes?.Length ? ctrlTimes[i] : 0
            );
        RecalculateSpline();
    }

    public void SetControlPoint(int idx, Vector3 cpoint, Quaternion cqut, float t) =>
        mNodes[idx] = new SplineNode
        {
            mPoint = cpoint,
            mQuat = cqut,
            mTime = t,
        };

    public void RecalculateSpline()
    {
        if (mNumNodes == 0)
            return;
        if (mConstSpeed)
        {
            var spans = mLooping ? mNumNodes : Math.Max(1, mNumNodes - 1);
            for (var i = 0; i < mNumNodes; i++)
                mNodes[i].mTime = i == 0 && mLooping ? 1 : i / (float)spans;
        }
        SetTimeFactors();
        CalculateLinearLength(mNumSample, mConstSpeed);
    }

    /// <summary>Samples the curve at a time, which is clamped to 0 to 1 and returned.</summary>
    public float GetPosQuatByTime(float t, out Vector3 pos, out Quaternion quat)
    {
        pos = default;
        quat = Quaternion.Identity;
        t = Math.Clamp(t, 0, 1);
        if (mNumNodes <= 1)
            return t;
        if (GetSectionTimeInfo(t, out var rt, out var i1, out var i2))
        {
            if (mHasQ)
                quat = Quaternion.Slerp(mNodes[i1].mQuat, mNodes[i2].mQuat, Math.Clamp(rt, 0, 1));
            pos = Calculate3D(i1, i2, rt);
        }
        if (!mAlignTangent)
            return t;
        var step = mLinearLength >= 1 ? 1 / mLinearLength : .02f;
        var t2 = Math.Max(0, t + step > 1 ? t - step : t + step);
        if (!GetSectionTimeInfo(t2, out rt, out i1, out i2))
            return t;
        var way = Calculate3D(i1, i2, rt) - pos;
        if (t2 < t)
            way = -way;
        if (way.Length() > .001f)
            quat = Maths.Look(way);
        return t;
    }

    /// <summary>Samples the curve at a distance, which is clamped to its length and returned.</summary>
    public float GetPosQuatByDist(float d, out Vector3 pos, out Quaternion quat)
    {
        if (mLinearLength > 0)
            return GetPosQuatByTime(d / mLinearLength, out pos, out quat) * mLinearLength;
        (pos, quat) =
            mNumNodes > 0
                ? (mNodes[0].mPoint, mHasQ ? mNodes[0].mQuat : Quaternion.Identity)
                : (default, Quaternion.Identity);
        return 0;
    }

    /// <summary>Sets the rotation of each node to the direction of the curve there.</summary>
    public void GenerateTangents()
    {
        mAlignTangent = true;
        mHasQ = false;
        for (var i = 0; i < mNumNodes; i++)
        {
            GetPosQuatByTime(mNodes[i].mTime, out _, out var quat);
            mNodes[i].mQuat = quat;
        }
        mAlignTangent = false;
        mHasQ = true;
    }

    /// <summary>
    /// Builds a path that starts in the direction in which the first object faces and curves toward the second one. With
    /// <paramref name="endAlign"/>, it also ends in the direction in which that one faces.
    /// </summary>
    public void GeneratePath(
        Transform start,
        Transform end,
        float turnRadius,
        float minDist,
        bool endAlign,
        float moveHeight
    )
    {
        mLooping = false;
        mConstSpeed = true;
        if (mNodes.Length < PathNodes)
            mNodes = new SplineNode[PathNodes];
        var a = AtHeight(start.Position);
        var b = AtHeight(end.Position);
        Span<Vector3> p = stackalloc Vector3[PathNodes];
        p[0] = a;
        p[1] = GetHeartPoint(a, b, Level(start.Forward), turnRadius);
        p[2] = GetHeartPoint(p[1], b, p[1] - p[0], turnRadius);
        p[3] = GetHeartPoint(p[2], b, p[2] - p[1], turnRadius);
        p[4] = b;
        mNumNodes = 5;
        if (endAlign)
        {
            p[9] = b;
            p[8] = b - Level(end.Forward) * turnRadius;
            p[7] = GetHeartPoint(p[8], a, p[8] - p[9], turnRadius);
            p[6] = GetHeartPoint(p[7], a, p[7] - p[8], turnRadius);
            p[5] = GetHeartPoint(p[6], a, p[6] - p[7], turnRadius);
            p[4] = (p[3] + p[5]) * .5f;
            mNumNodes = PathNodes;
        }
        for (var i = 0; i < mNumNodes; i++)
            SetControlPoint(i, p[i], Quaternion.Identity, 0);
        RecalculateSpline();

        Vector3 AtHeight(Vector3 point) => point with { Y = moveHeight };
        static Vector3 Level(Vector3 forward) => Normalize(forward with { Y = 0 });
    }

    /// <summary>Draws the curve, as a number of straight segments, and its nodes as debug lines.</summary>
    public void OnDrawGizmos(int np) => OnDrawGizmos(np, Matrix4x4.Identity, Color.Blue);

    public void OnDrawGizmos(int np, Matrix4x4 matrix, Color color)
    {
        GetPosQuatByTime(0, out var from, out _);
        for (var i = 1; i <= np; i++, from = GetPoint(i / (float)np))
            DebugLines.Add(Place(from), Place(GetPoint(i / (float)np)), color);
        for (var i = 0; i < mNumNodes; i++)
            DebugLines.Add(Place(mNodes[i].mPoint), Place(mNodes[i].mPoint + Vector3.UnitY), Color.Red);

        Vector3 Place(Vector3 point) => Vector3.Transform(point, matrix);
    }

    private Vector3 GetPoint(float time)
    {
        GetPosQuatByTime(time, out var point, out _);
        return point;
    }

    // Next point of a turn: halfway between the current heading and the direction to the goal, and further away the sharper the turn.
    private static Vector3 GetHeartPoint(Vector3 from, Vector3 goal, Vector3 heading, float radius)
    {
        var d = Normalize(goal - from);
        var s = Normalize(heading);
        var h = s + d;
        if (h.Length() < Tiny)
            h = s + new Vector3(-d.Z, 0, d.X) * .1f;
        return from + Normalize(h) * (((Vector3.Dot(s, d) + 1) * -.5f + 1) * .7f + .3f) * radius;
    }

    private static Vector3 Normalize(Vector3 v) => v.Length() < Tiny ? Vector3.Zero : Vector3.Normalize(v);

    private void SetTimeFactors()
    {
        for (var i = 0; i < mNumNodes; i++)
        {
            var next = mNodes[(i + 1) % mNumNodes].mTime;
            var span = i == 0 ? next : next - mNodes[i].mTime;
            // The last node of an open curve starts no section.
            mNodes[i].mTimeFactor = span == 0 || i == mNumNodes - 1 && !mLooping ? 0 : 1 / span;
        }
    }

    private void CalculateLinearLength(int samples, bool normalise)
    {
        var hasQ = mHasQ;
        var align = mAlignTangent;
        mHasQ = false;
        mAlignTangent = false;
        var length = 0f;
        var previous = mNodes[0].mPoint;
        var next = 1;
        for (var sample = 1; sample <= samples; sample++)
        {
            var time = sample / (float)samples;
            GetPosQuatByTime(time, out var point, out _);
            length += Vector3.Distance(point, previous);
            previous = point;
            if (next < mNumNodes && time >= mNodes[next].mTime)
                mNodes[next++].mDistance = length;
        }
        mNodes[0].mDistance = mLooping ? length : 0;
        mNodes[0].mTime = mLooping ? 1 : 0;
        if (!mLooping && mNumNodes > 1)
            mNodes[mNumNodes - 1].mDistance = length;
        mLinearLength = length;
        if (normalise && length > 0)
        {
            for (var i = 1; i < mNumNodes; i++)
                mNodes[i].mTime = mNodes[i].mDistance / length;
            SetTimeFactors();
        }
        mHasQ = hasQ;
        mAlignTangent = align;
    }

    private bool GetSectionTimeInfo(float t, out float rt, out int i1, out int i2)
    {
        for (var i = 0; i < mNumNodes - 1; i++)
        {
            if (t > mNodes[i + 1].mTime)
                continue;
            i1 = i;
            i2 = i + 1;
            rt = (i == 0 && mLooping ? t : t - mNodes[i].mTime) * mNodes[i].mTimeFactor;
            return true;
        }
        if (mLooping && t <= mNodes[0].mTime)
        {
            i1 = mNumNodes - 1;
            i2 = 0;
            rt = (t - mNodes[i1].mTime) * mNodes[i1].mTimeFactor;
            return true;
        }
        rt = 0;
        i1 = 0;
        i2 = 0;
        return false;
    }

    private Vector3 Calculate3D(int i1, int i2, float u)
    {
        var p1 = mNodes[i1].mPoint;
        var p2 = mNodes[i2].mPoint;
        var p0 =
            i1 > 0 ? mNodes[i1 - 1].mPoint
            : mLooping ? mNodes[mNumNodes - 1].mPoint
            : p1;
        var p3 =
            i2 < mNumNodes - 1 ? mNodes[i2 + 1].mPoint
            : mLooping ? mNodes[0].mPoint
            : p2;
        var t1 = (p2 - p0) * .5f;
        var t2 = (p3 - p1) * .5f;
        var uu = u * u;
        var uuu = u * u * u;
        return p1 * (2 * uuu - 3 * uu + 1) + p2 * (-2 * uuu + 3 * uu) + t1 * (uuu - 2 * uu + u) + t2 * (uuu - uu);
    }
}
