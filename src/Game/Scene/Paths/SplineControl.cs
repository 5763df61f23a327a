namespace DEZidaz;

/// <summary>Moves its object along a <see cref="Spline"/>, which is built from the children of another object or set by code.</summary>
public class SplineControl : ZVBehaviour
{
    /// <summary>Parent of the nodes, which are sorted by name.</summary>
    public Transform? SplineObject;
    public bool _Draw;
    public float[] ControlTime;
    public bool Looping;
    public bool ConstantSpeed = true;

    /// <summary>Faces along the curve instead of taking the rotation of the nodes.</summary>
    public bool AlignTangent;

    /// <summary>Current distance along the curve.</summary>
    public float CurrentPos;

    /// <summary>Units per second; negative values move backwards.</summary>
    public float Speed;
    public bool SmoothMovement = true;

    /// <summary>Share of the new rotation that is blended in at each step, from 0 to 1.</summary>
    public float SmoothFactor = .1f;
    public bool GroundCheck;
    public float GroundCheckStartHeight = 2;
    public float GroundCheckDist = 20;
    public bool FlipDirOnBackward = true;
    public float LinearLength;

    /// <summary>The curve is in the space of the object's parent.</summary>
    public bool IsLocal;

    [NotInScene]
    public Spline? mSpline;

    /// <summary>True if the last move ran past an end of an open curve.</summary>
    [NotInScene]
    public bool mEndReached;

    protected override void Start()
    {
        base.Start();
        if (SplineObject != null && mSpline is null)
            ResetSpline();
    }

    protected override void Update()
    {
        if (_Draw)
            OnDrawGizmos();
        if (Speed == 0)
            mEndReached = false;
        else if (mSpline is not null)
            MoveOnSpline(Clock.Delta * Speed);
    }

    public void ResetSpline()
    {
        if (SplineObject == null || SplineObject.Owner.ChildCount == 0)
            return;
        var nodes = SplineObject.Owner.Children.Select(child => child.Transform).ToArray();
        SortTransformsByName(ref nodes);
        mSpline = new Spline(nodes.Length, Looping, ConstantSpeed, AlignTangent, hasQ: true);
        for (var i = 0; i < nodes.Length; i++)
        {
            var time =
                i < ControlTime.Length ? ControlTime[i]
                : !Looping ? i / Math.Max(1f, nodes.Length - 1)
                : i == 0 ? 1
                : i / (float)nodes.Length;
            mSpline.SetControlPoint(i, nodes[i].Position, nodes[i].Rotation, time);
        }
        mSpline.RecalculateSpline();
        mEndReached = false;
        LinearLength = mSpline.mLinearLength;
    }

    /// <summary>Sorts alphabetically, not numerically: N10 comes before N2.</summary>
    public void SortTransformsByName(ref Transform[] inTransforms) =>
        inTransforms = [.. inTransforms.OrderBy(one => one.Name, StringComparer.InvariantCulture)];

    public virtual void SetSpline(Spline? sp2)
    {
        mSpline = sp2;
        CurrentPos = 0;
        mEndReached = false;
        LinearLength = sp2?.mLinearLength ?? 0;
    }

    public void ResetSplinePosition()
    {
        if (mSpline is null)
            ResetSpline();
        if (mSpline is not null)
            SetPosOnSpline(0);
    }

    public virtual void SetPosOnSpline(float p)
    {
        CurrentPos = p;
        if (mSpline is null)
            return;
        CurrentPos = mSpline.GetPosQuatByDist(p, out var pos, out var quat);
        Turn(quat, mSpline.mHasQ || mSpline.mAlignTangent);
        if (IsLocal && transform.Parent is { } parent)
            pos = parent.ToWorld(pos);
        // Where there is no ground, the object keeps the height of the curve.
        if (
            GroundCheck
            && Utilities.GetGroundHeight(pos + Vector3.UnitY * GroundCheckStartHeight, GroundCheckDist) is var ground
            && float.IsFinite(ground)
        )
            pos.Y = ground;
        ValidateVector(ref pos);
        transform.Position = pos;
    }

    /// <summary>Moves the object along the curve. Returns true if it has reached an end.</summary>
    public bool MoveOnSpline(float dist)
    {
        if (mSpline is null)
            return false;
        CurrentPos += dist;
        var length = mSpline.mLinearLength;
        if (dist > 0 ? CurrentPos >= length : CurrentPos <= 0)
        {
            if (!mSpline.mLooping)
                mEndReached = true;
            else if (length > 0)
                CurrentPos = Maths.Repeat(CurrentPos, length);
        }
        SetPosOnSpline(CurrentPos);
        return mEndReached;
    }

    public void ValidateVector(ref Vector3 ioVec)
    {
        var valid = Vector3.Clamp(ioVec, new Vector3(float.MinValue), new Vector3(float.MaxValue));
        if (valid == ioVec || float.IsNaN(ioVec.X + ioVec.Y + ioVec.Z))
            return;
        ioVec = valid;
        ZVDebug.Log(
            FormattableString.Invariant(
                $"~~~~~~~~~~~~~~~~~~~~~~~~ Vector modified to eliminate infinity references: ({valid.X:F1}, {valid.Y:F1}, {valid.Z:F1})"
            ),
            200
        );
    }

    /// <summary>Draws the curve as debug lines.</summary>
    protected virtual void OnDrawGizmos()
    {
        if (mSpline is null)
            ResetSpline();
        if (mSpline is null)
            return;
        var steps = mSpline.mLinearLength > 10 ? (int)(mSpline.mLinearLength * 2) : 100;
        if (IsLocal && transform.Parent is { } parent)
            mSpline.OnDrawGizmos(steps, parent.World, Color.Yellow);
        else
            mSpline.OnDrawGizmos(steps);
    }

    private void Turn(Quaternion quat, bool hasTurns)
    {
        if (Speed < 0 && FlipDirOnBackward && hasTurns)
            quat = Maths.Turn(Maths.Euler(quat) + new Vector3(0, 180, 0));
        if (SmoothMovement)
            quat = Quaternion.Slerp(quat, transform.Rotation, 1 - SmoothFactor);
        else if (!hasTurns)
            return;
        if (IsLocal)
            transform.LocalRotation = quat;
        else
            transform.Rotation = quat;
    }
}
