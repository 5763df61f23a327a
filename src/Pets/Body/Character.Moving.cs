namespace DEZidaz.Pet;

/// <summary>
/// Movement to a target object, which may itself be moving: along a spline, or step by step if there is none.
/// </summary>
public partial class Character
{
    private const int PathNodes = 10;
    private const float TurnRadius = .5f;
    private const float MinDistance = .2f;
    private const float DegreesPerSecond = 480;

    /// <summary>Distances below this, in meters, count as zero.</summary>
    private const float Nothing = .001f;

    /// <summary>
    /// Maximum seconds for the final alignment with the target; after that the character is snapped into place.
    /// </summary>
    private const float LastSteps = .6f;

    private Spline? mPath;
    private float mLastSteps;

    /// <summary>Height above the ground in flight.</summary>
    public float mCurHeightOff => pFlight.Height;

    public override float pRunSpeed
    {
        get => _RunSpeed;
        set => _RunSpeed = value;
    }

    public void SetMoveSpeed(float inSpeed)
    {
        mOldSpeed = mMoveSpeed;
        mMoveSpeed = inSpeed;
    }

    public Transform? GetMoveToTransform() => mMoveToTransform;

    /// <summary>Starts moving to an object; returns true if the character is there already.</summary>
    public virtual bool DoMoveTo(Transform inObject, bool inEndAlign, bool inFly)
    {
        SetLookAtObject(null, true, default);
        mMoveToTransform = inObject;
        mEndAlign = inEndAlign;
        if (ObjectWithinRange(inObject, 0, true))
        {
            MoveToDone(inObject);
            return true;
        }
        var isUp = pIsFlying && mState == Character_State.move && pFlight.Stage == Character_FlyStage.fly;
        pIsFlying = inFly;
        GenerateMoveToPath();
        mMovePathUpdateTimer = _MovePathUpdateTimerInt;
        mLastSteps = 0;
        mMoveToPosition = inObject.Position + Vector3.UnitY * (inFly && _Hover ? _HoverHeight : 0);
        mMoveFromPosition = transform.Position;
        Looping = false;
        CurrentPos = 0;
        AlignTangent = false;
        // In mid-flight, only the destination changes.
        if (inFly && isUp)
            return false;
        Speed = 0;
        if (inFly)
            pFlight.Prepare();
        SetState(Character_State.move);
        return false;
    }

    /// <summary>Ends the movement; changing the state is up to the caller.</summary>
    public virtual void MoveToDone(Transform? inTarget)
    {
        pIsFlying = false;
        mOldSpeed = 0;
        mMoveSpeed = 0;
        Speed = 0;
        mEndReached = false;
        mMoveToTransform = null;
        SetLookAtObject(null, true, default);
        if (mEndAlign && inTarget != null)
            transform.TakePlaceOf(inTarget);
    }

    public bool CheckMoveToDone()
    {
        if (mMoveToTransform == null || !ObjectWithinRange(mMoveToTransform, 0, false))
            return false;
        MoveToDone(mMoveToTransform);
        return true;
    }

    public virtual bool ObjectWithinRange2D(Transform inObject, float inRangeModifier) =>
        Vector3.Distance(inObject.Position with { Y = 0 }, transform.Position with { Y = 0 })
        < _MoveEndRange + inRangeModifier;

    /// <summary>inInFront has no effect.</summary>
    public virtual bool ObjectWithinRange(Transform inObject, float inRangeModifier, bool inInFront)
    {
        if (_Move2D && !pIsFlying)
            return ObjectWithinRange2D(inObject, inRangeModifier);
        var goal = inObject.Position + Vector3.UnitY * (_CanFly && _Hover ? _HoverHeight : 0);
        return Vector3.Distance(goal, transform.Position) < _MoveEndRange + inRangeModifier;
    }

    public virtual float GetGroundHeight() => 0;

    public virtual void GenerateMoveToPath()
    {
        if (mMoveToTransform == null)
            return;
        mPath ??= new Spline(PathNodes, false, true, true, false);
        mPath.GeneratePath(transform, mMoveToTransform, TurnRadius, MinDistance, mEndAlign, transform.Position.Y);
        mPath.GenerateTangents();
        SetSpline(mPath);
    }

    /// <summary>Restarts the movement if the target has moved away; checked at intervals.</summary>
    public virtual bool CheckTargetMovedAway()
    {
        if ((mMovePathUpdateTimer -= Clock.Delta) > 0)
            return false;
        mMovePathUpdateTimer = _MovePathUpdateTimerInt;
        if (mMoveToTransform == null || Vector3.Distance(mMoveToTransform.Position, mMoveToPosition) <= _MoveEndRange)
            return false;
        DoMoveTo(mMoveToTransform, mEndAlign, pIsFlying);
        return true;
    }

    public virtual void UpdateMoveToPosition()
    {
        if (mMoveToTransform == null)
            return;
        if (pIsFlying)
        {
            pFlight.GoOn(mMoveToTransform);
            return;
        }
        var goal = mMoveToTransform;
        Speed = _VarSpeed
            ? Haste.SpeedFor(Vector3.Distance(goal.Position, transform.Position), _VarMinDist, _RunSpeed, _MaxRunSpeed)
            : mMoveSpeed;
        var facing = transform.Rotation;
        StepWithoutPath(goal, Speed > 0 ? Speed : _WalkSpeed);
        if (CheckTargetMovedAway() || mState != Character_State.move || TurnsAtGoal(goal, facing))
            return;
        CheckMoveToDone();
    }

    /// <summary>
    /// Turns the character into its target's orientation over the last steps; returns true until it is aligned.
    /// </summary>
    private bool TurnsAtGoal(Transform goal, Quaternion facing)
    {
        if (!mEndAlign || mSpline is not null || !ObjectWithinRange(goal, 0, false))
            return false;
        transform.Rotation = Maths.TurnTowards(facing, goal.Rotation, DegreesPerSecond * Clock.Delta);
        mLastSteps += Clock.Delta;
        return mLastSteps < LastSteps
            && (
                Vector3.Distance(goal.Position with { Y = 0 }, transform.Position with { Y = 0 }) > Nothing
                || Maths.Angle(transform.Forward, goal.Forward) > 1
            );
    }

    internal void StepWithoutPath(Transform goal, float speed)
    {
        if (mSpline is null)
            StepTowards(goal.Position, speed);
    }

    /// <summary>One tick of movement without a spline: straight toward the goal.</summary>
    protected virtual void StepTowards(Vector3 inGoal, float inSpeed)
    {
        var way = (inGoal - transform.Position) with { Y = 0 };
        var length = way.Length();
        if (length < Nothing)
            return;
        transform.Position += way * Math.Min(1, inSpeed * Clock.Delta / length);
        TurnInto(way);
    }

    /// <summary>Turns gradually into the direction of movement.</summary>
    protected void TurnInto(Vector3 inWay) =>
        transform.Rotation = Maths.TurnTowards(
            transform.Rotation,
            Maths.Look(inWay with { Y = 0 }),
            DegreesPerSecond * Clock.Delta
        );
}
