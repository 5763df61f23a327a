namespace DEZidaz.Pet;

/// <summary>Moves to a thing, which may move itself: along a path, or step by step where it has none.</summary>
public partial class Character
{
    private const int PathNodes = 10;
    private const float TurnRadius = .5f;
    private const float MinDistance = .2f;
    private const float DegreesPerSecond = 480;

    /// <summary>Metres; whoever is so near doesn't go.</summary>
    private const float Nothing = .001f;

    /// <summary>Seconds in which it must stand as its goal does, or is put there.</summary>
    private const float LastSteps = .6f;

    private Spline? mPath;
    private float mLastSteps;

    /// <summary>Above the ground, while it flies.</summary>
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

    /// <summary>True if it is there already.</summary>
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
        // Who flies already only changes its way.
        if (inFly && isUp)
            return false;
        Speed = 0;
        if (inFly)
            pFlight.Prepare();
        SetState(Character_State.move);
        return false;
    }

    /// <summary>The state is left to the caller.</summary>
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

    /// <summary>Whether it lies in front has no effect.</summary>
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

    /// <summary>Sets out anew once the goal has moved on.</summary>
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

    /// <summary>True while its last steps lead onto its goal, and turn it as that stands.</summary>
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

    /// <summary>One tick of a way without a path: straight on, unless somebody else has moved it.</summary>
    protected virtual void StepTowards(Vector3 inGoal, float inSpeed)
    {
        var way = (inGoal - transform.Position) with { Y = 0 };
        var length = way.Length();
        if (length < Nothing)
            return;
        transform.Position += way * Math.Min(1, inSpeed * Clock.Delta / length);
        TurnInto(way);
    }

    /// <summary>Turns to where it goes, not at once.</summary>
    protected void TurnInto(Vector3 inWay) =>
        transform.Rotation = Maths.TurnTowards(
            transform.Rotation,
            Maths.Look(inWay with { Y = 0 }),
            DegreesPerSecond * Clock.Delta
        );
}
