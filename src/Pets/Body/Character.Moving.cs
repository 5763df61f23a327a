namespace DEZidaz.Pet;

/// <summary>Moves to a thing, which may move itself: along a path, or step by step where it has none; flying in four stages.</summary>
public partial class Character
{
    private const int PathNodes = 10;
    private const float TurnRadius = .5f;
    private const float MinDistance = .2f;
    private const float DegreesPerSecond = 480;

    /// <summary>Metres; whoever is so near doesn't go.</summary>
    private const float Nothing = .001f;

    public bool _CanFly;

    /// <summary>Metres a second.</summary>
    public float _WalkSpeed = 2;
    public float _RunSpeed = 5;
    public float _FlySpeed = 5;
    public float _TakeOffSpeed = 2;
    public float _FlyHeight = 2;
    public float _JumpHeight = .5f;
    public float _MaxFlySpeed = 40;

    /// <summary>The further away its goal, the faster it goes.</summary>
    public bool _VarSpeed;
    public float _VarMinDist = 3.2f;
    public float _MaxRunSpeed = 20;

    /// <summary>Seconds between two looks whether the goal is still there.</summary>
    public float _MovePathUpdateTimerInt = .5f;

    /// <summary>Heights don't count on the ground.</summary>
    public bool _Move2D = true;
    public float _MoveEndRange = .3f;
    public bool _Hover;
    public float _HoverHeight = 1.5f;

    [NotInScene]
    public Transform? mMoveToTransform;

    [NotInScene]
    public Vector3 mMoveFromPosition;

    [NotInScene]
    public Vector3 mMoveToPosition;

    [NotInScene]
    public float mMovePathUpdateTimer = .5f;

    /// <summary>Takes place and turn of the goal at the end.</summary>
    [NotInScene]
    public bool mEndAlign = true;

    [NotInScene]
    public Character_FlyStage mFlyStage;

    /// <summary>Above the ground, while it flies.</summary>
    [NotInScene]
    public float mCurHeightOff;

    [NotInScene]
    public float mOldSpeed;

    /// <summary>Set by others; 0 for the usual speed.</summary>
    [NotInScene]
    public float mMoveSpeed;

    private Spline? mPath;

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
        var isUp = pIsFlying && mState == Character_State.move && mFlyStage == Character_FlyStage.fly;
        pIsFlying = inFly;
        GenerateMoveToPath();
        mMovePathUpdateTimer = _MovePathUpdateTimerInt;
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
            PrepareFlight();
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
            UpdateFlight(mMoveToTransform);
            return;
        }
        var goal = mMoveToTransform;
        Speed = _VarSpeed
            ? Haste.SpeedFor(Vector3.Distance(goal.Position, transform.Position), _VarMinDist, _RunSpeed, _MaxRunSpeed)
            : mMoveSpeed;
        if (mSpline is null)
            StepTowards(goal.Position, Speed > 0 ? Speed : _WalkSpeed);
        if (CheckTargetMovedAway() || mState != Character_State.move)
            return;
        CheckMoveToDone();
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

    /// <summary>It rises from where it stands, unless it is up there already.</summary>
    private void PrepareFlight()
    {
        var ground = GetGroundHeight();
        if (_Hover || ground + _FlyHeight < transform.Position.Y)
        {
            mFlyStage = Character_FlyStage.fly;
            mCurHeightOff = _FlyHeight;
            Speed = _FlySpeed;
            return;
        }
        mFlyStage = Character_FlyStage.jump;
        mCurHeightOff = 0;
        mMoveFromPosition.Y = ground;
    }

    private void UpdateFlight(Transform goal)
    {
        switch (mFlyStage)
        {
            case Character_FlyStage.jump:
                if (Rise(_JumpHeight))
                    BeginStage(Character_FlyStage.flutter);
                break;
            case Character_FlyStage.flutter:
                if (!Rise(_FlyHeight))
                    break;
                BeginStage(Character_FlyStage.fly);
                Speed = _FlySpeed;
                break;
            case Character_FlyStage.fly:
                Fly(goal);
                break;
            case Character_FlyStage.landing:
                Land(goal);
                break;
        }
    }

    /// <summary>On the spot; true when it is up there.</summary>
    private bool Rise(float height)
    {
        mCurHeightOff = Math.Min(mCurHeightOff + Clock.Delta * _TakeOffSpeed, height);
        transform.Position = mMoveFromPosition + Vector3.UnitY * mCurHeightOff;
        return mCurHeightOff >= height;
    }

    private void BeginStage(Character_FlyStage stage)
    {
        mFlyStage = stage;
        PlayFlyAnimation(stage);
    }

    private void Fly(Transform goal)
    {
        if (mSpline is null)
            StepTowards(goal.Position, Speed);
        if (ObjectWithinRange2D(goal, 0))
        {
            Speed = 0;
            mCurHeightOff = 0;
            BeginStage(Character_FlyStage.landing);
            return;
        }
        Speed = _VarSpeed
            ? Haste.SpeedFor(
                Vector3.Distance(mMoveToPosition, transform.Position),
                _VarMinDist,
                _FlySpeed,
                _MaxFlySpeed
            )
            : Math.Min(_FlySpeed, _MaxFlySpeed);
        CheckTargetMovedAway();
    }

    private void Land(Transform goal)
    {
        var way = mMoveToPosition - transform.Position;
        if (way.Length() >= _MoveEndRange)
        {
            transform.Position += Haste.Descend(way, _TakeOffSpeed * Clock.Delta);
            return;
        }
        transform.Position = mMoveToPosition;
        if (!CheckMoveToDone())
            DoMoveTo(goal, mEndAlign, true);
    }
}
