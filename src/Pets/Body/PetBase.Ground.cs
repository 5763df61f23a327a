/*
 * Sets the pet's height after each step and steers it round obstacles on foot. StepTowards notes
 * the old height, lets the base class move the pet to the next corner from FindNextCorner, or
 * straight to the goal in flight, and then calls FallToGround. That casts down for ground and
 * water, picks a height and passes the collider through Stand to CheckSwim, which switches between
 * walking and swimming. Trigger events reach CheckSwim too. TweenY starts from mPrevHeight, so
 * that must be set before FallToGround runs for a pet that flies.
 */
namespace DEZidaz.Pet;

/// <summary>What it stands on or swims in, and how it walks there by itself: round whatever is in its way.</summary>
public partial class PetBase
{
    private const string WaterName = "Water";
    private const string UnevenTag = "NoOrient";
    private const float Tolerance = .001f;

    /// <summary>Metres that the goal may move before it looks for another way.</summary>
    private const float WayTolerance = .5f;

    /// <summary>In shallower water it walks.</summary>
    public float _WadingDepth = .12f;

    /// <summary>Room that it needs where it walks.</summary>
    public float _BodyRadius = .16f;
    public float _BodyHeight = .5f;

    /// <summary>Metres a second of a change of height in the air, at least.</summary>
    public float _HeightTweenSpeed = 1.5f;

    [NotInScene]
    public float mPrevHeight;

    [NotInScene]
    public Vector3 mCurrentGroundNormal = Vector3.UnitY;

    /// <summary>A change of height that was asked for; kept for whoever looks.</summary>
    [NotInScene]
    public float mMoveToTimer;

    [NotInScene]
    public float mMoveToHeight;

    [NotInScene]
    public float mMoveFromHeight;

    [NotInScene]
    public SceneObject? mWaterObject;

    private readonly DetourFinder mDetours = new();
    /// <summary>
    /// Corners still ahead, the next one first; empty forces a new search.
    /// </summary>
    private readonly List<Vector3> mWay = [];
    /// <summary>
    /// The goal at the time of the last search, not of the last step, so small moves of a goal add
    /// up until they pass WayTolerance.
    /// </summary>
    private Vector3 mWayGoal;
    /// <summary>
    /// Null until the first step; compared with the present place to notice that something else has
    /// moved the pet.
    /// </summary>
    private Vector3? mPlaceAfterStep;

    /// <summary>The water that it swims in; null on land.</summary>
    [Living]
    public SceneObject? pWaterObject
    {
        get => mWaterObject.OrNull();
        set => mWaterObject = value;
    }

    /// <summary>0 without ground.</summary>
    public override float GetGroundHeight() =>
        Utilities.GetGroundHeight(transform.Position + Vector3.UnitY * GroundCheckStartHeight, GroundCheckDist)
            is var height
        && float.IsFinite(height)
            ? height
            : 0;

    public void SetGroundNormal(Vector3 inNormal) => mCurrentGroundNormal = inNormal;

    public void MoveToHeight(float inHeight)
    {
        // A height of 0 means no request: it clears the timer but leaves the two heights as they
        // were.
        mMoveToTimer = inHeight == 0 ? 0 : .5f;
        if (inHeight != 0)
        {
            mMoveToHeight = inHeight;
            mMoveFromHeight = transform.Position.Y;
        }
    }

    public void ResetOrientationToHorizontal()
    {
        // A pet that faces straight up or down has no level heading, so it keeps its rotation.
        if (transform.Forward with { Y = 0 } is var ahead && ahead.LengthSquared() > 0)
            transform.LookAt(transform.Position + ahead);
    }

    /// <summary>The next height on the way to another one; the speed has no effect.</summary>
    public float TweenY(float inTarget, float inSpeed)
    {
        var gap = Math.Abs(inTarget - mPrevHeight);
        // Gaps above 5 close faster: at 1.5 metres a second, a gap of 20 gives 20 / 10 + 1 = 3, so
        // 4.5 metres a second.
        return Maths.MoveTowards(mPrevHeight, inTarget, Clock.Delta * _HeightTweenSpeed * (gap > 5 ? gap / 10 + 1 : 1));
    }

    public override void SetPosOnSpline(float p)
    {
        // Only the horizontal place comes from the spline: the old height is put back so that the
        // search for ground starts from there.
        mPrevHeight = transform.Position.Y;
        base.SetPosOnSpline(p);
        transform.Position = transform.Position with { Y = mPrevHeight };
        FallToGround();
    }

    public virtual void FallToGround()
    {
        var place = transform.Position;
        var start = place.Y + GroundCheckStartHeight;
        var isUp = pIsFlying && mState == Character_State.move;
        // A goal far above raises the start of the ray, so that ground at the goal's height can be
        // found; the ray's length stays the same.
        if (isUp && mMoveToTransform != null && mMoveToTransform.Position.Y > start + GroundCheckStartHeight)
            start = mMoveToTransform.Position.Y + GroundCheckStartHeight;
        var ground = Utilities.GetGroundHeight(
            place with
            {
                Y = start,
            },
            GroundCheckDist,
            out var height,
            out var normal
        );
        mCurrentGroundNormal = ground == null || ground.Owner.Tag == UnevenTag ? Vector3.UnitY : normal;
        if (ground == null)
        {
            // Without ground there is no depth to measure; negative infinity lets water of
            // whatever depth pass.
            if (FindWater(start, float.NegativeInfinity) is { } deep)
                Stand(deep, deep.Transform.Position.Y);
            else
                transform.Position = place with
                {
                    Y =
                        mMoveToTransform != null
                            ? TweenY(mMoveToTransform.Position.Y + mCurHeightOff, 0)
                            : place.Y - GroundCheckDist,
                };
            return;
        }
        // The order matters: flight and hovering come before water, so a pet that does either is
        // not set on the surface here.
        if (isUp)
            Stand(ground, TweenY(height + mCurHeightOff, 0));
        else if (_CanFly && _Hover)
            Stand(ground, height + _HoverHeight);
        else if (FindWater(start, height) is { } water)
            Stand(water, water.Transform.Position.Y);
        else
            Stand(ground, height);
    }

    /// <summary>Tells it what it stands on, or what water it may have come into.</summary>
    public override void CheckSwim(Collider inCollider)
    {
        var isWater = inCollider.Owner.Layer == Layers.Number(WaterName);
        // Going straight from one water into another is no change either, so the first one stays
        // stored.
        if (isWater == (pWaterObject != null))
            return;
        // Touching water from above is not swimming yet; the tolerance absorbs rounding when the
        // pet sits right at the surface.
        if (isWater && transform.Position.Y > inCollider.Transform.Position.Y + Tolerance)
            return;
        mWaterObject = isWater ? inCollider.Owner : null;
        if (mState == Character_State.idle)
            PlayIdleAnimation();
        else if (mState == Character_State.move)
            PlayMoveAnimation();
        ApplySwim(isWater);
    }

    public virtual void ApplySwim(bool inApply) => _IdleAnimName = inApply ? _AnimNameSwim : _AnimNameIdle;

    protected override void OnTriggerEnter(Collider other)
    {
        // Shallow water is ignored, while other colliders go through and can end swimming.
        if (other.Owner.Layer != Layers.Number(WaterName) || IsDeep(other))
            CheckSwim(other);
    }

    /// <summary>
    /// Depth changes as the pet wades on, so it is tested again while contact lasts.
    /// </summary>
    protected override void OnTriggerStay(Collider other) => OnTriggerEnter(other);

    protected override void StepTowards(Vector3 inGoal, float inSpeed)
    {
        // Its mind, or a leash, moves it already.
        if (
            mPlaceAfterStep is { } last
            && Vector3.DistanceSquared(last with { Y = 0 }, transform.Position with { Y = 0 }) > 1e-8f
        )
        {
            // Taking the new place as the reference skips just this step; walking resumes once
            // nothing else moves the pet, with a fresh search because the old corners no longer
            // fit.
            mPlaceAfterStep = transform.Position;
            mWay.Clear();
            return;
        }
        mPrevHeight = transform.Position.Y;
        base.StepTowards(pIsFlying ? inGoal : FindNextCorner(inGoal), inSpeed);
        FallToGround();
        mPlaceAfterStep = transform.Position;
    }

    private Vector3 FindNextCorner(Vector3 goal)
    {
        // With a tolerance of .5, a goal that moved .4 keeps the way (.16 against .25), and one
        // that moved .6 (.36) starts a new search.
        if (mWay.Count == 0 || Vector3.DistanceSquared(goal, mWayGoal) > WayTolerance * WayTolerance)
        {
            mWay.Clear();
            mWay.AddRange(mDetours.Find(Owner, _BodyRadius, _BodyHeight, transform.Position, goal, 0));
            // Drops the first point of the result, which must therefore hold at least one.
            mWay.RemoveAt(0);
            mWayGoal = goal;
        }
        while (mWay.Count > 1 && Vector3.Distance(mWay[0] with { Y = 0 }, transform.Position with { Y = 0 }) < .05f)
            mWay.RemoveAt(0);
        // At the end it follows a goal that moves a little.
        return mWay.Count <= 1 ? goal : mWay[0];
    }

    private void Stand(Collider on, float height)
    {
        // Height comes first, because CheckSwim compares it with the water's surface.
        transform.Position = transform.Position with { Y = height };
        CheckSwim(on);
    }

    /// <summary>
    /// Depth is the height of the water's transform less the ground: water at 1 over ground at .95
    /// is waded, over ground at .7 it is swum in.
    /// </summary>
    private Collider? FindWater(float start, float ground) =>
        PhysicsWorld.Ray(
            new Ray(transform.Position with { Y = start }, -Vector3.UnitY),
            out var hit,
            GroundCheckDist,
            LayerMask.Of(WaterName)
        )
        && hit.Collider.Transform.Position.Y - ground > _WadingDepth
            ? hit.Collider
            : null;

    private bool IsDeep(Collider water) => water.Transform.Position.Y - GetGroundHeight() > _WadingDepth;
}
