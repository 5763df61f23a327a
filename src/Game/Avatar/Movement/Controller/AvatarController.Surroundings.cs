namespace DEZidaz.Avatar;

/// <summary>
/// What an avatar comes upon: ground and platforms, things to push, jump pads, water and walls. A volume of water lies on the
/// layer "Water"; its object stands at the surface.
/// </summary>
public partial class AvatarController
{
    private const string PlatformTag = "Platform";
    private const string WaterName = "Water";

    /// <summary>An avatar that comes down from above more steeply than this doesn't push things.</summary>
    private const float SteepestPush = -.3f;

    /// <summary>Metres a second that a swimmer floats up at most.</summary>
    private const float FloatSpeed = 1;
    private const float SkimSpeed = 5;

    /// <summary>Metres above and below the feet within which water shows effects.</summary>
    private const float SurfaceAbove = .5f;
    private const float SurfaceBelow = 5;

    /// <summary>A flyer that is slower falls into the water.</summary>
    public float _FlySpeedLimitToSwim = 2;
    public Template? _WaterSplashParticle;
    public Template? _SwimParticle;
    public Template? _SwimIdleParticle;
    public Template? _WaterSkimParticle;
    public Transform? _SwimParticleBone;
    public AvatarWallClimbParams _WallClimbParams = new();
    public RandomSound? _JumpTriggerSound;

    private readonly SwimEffects mSwimEffects = new();
    private SceneObject? mWaterObject;
    private double mPlatformHitTime;
    private Vector3 mLedge;

    public delegate void OnAvatarCollisionDelegate(SceneObject inAvatar, SceneObject inObject);

    public event OnAvatarCollisionDelegate? OnAvatarCollision;

    private Vector3 pChest => transform.Position + transform.Up * _Height;

    private float pStandingDepth => _Height * transform.WorldScale.Y;

    protected override void OnWalkerContact(WalkerContact contact)
    {
        OnAvatarCollision?.Invoke(Owner, contact.Object);
        if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING && !pFlyingGlidingMode && _MainRoot != null)
            Bump(_MainRoot, contact);
        if (contact.Object.Tag == PlatformTag)
            StepOnto(contact.Object);
        else if (transform.Parent != null && mPlatformHitTime != Clock.Game)
            LeaveParent();
        mFooting.Touch(contact.Normal, contact.Object.Tag == "NoOrient");
        if (contact.Body != null && !contact.Body.IsKinematic)
            Push(contact.Body, contact);
        if (contact.Object.Tag == "JumpTrigger" && mState == AvatarState.FALLING)
            Jump(_JumpTriggerSound);
        if (
            contact.Object.Tag == "Bounceable"
            && contact.Normal.Y > SteepestLean
            && !mIsBouncing
            && IsAllowedToBounce()
            && MathF.Abs(Vector3.Dot(mVelocity, contact.Normal)) > _AvatarBounceParams!._BounceStartThreshold
        )
            StartBouncing();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (mState != AvatarState.NONE)
            CheckForSubStateChange(other);
    }

    protected override void OnTriggerStay(Collider other) => OnTriggerEnter(other);

    protected override void OnTriggerExit(Collider other)
    {
        if (mWaterObject == null || !ReferenceEquals(other.Owner, mWaterObject))
            return;
        if (IsFlyingOrGliding())
            SetFlyingState(FlyingState.Normal);
        ApplySwimAnim(SwimAnimState.NONE);
        mWaterObject = null;
    }

    /// <summary>Whether it swims or climbs in a volume that it has come into.</summary>
    public void CheckForSubStateChange(Collider inCollider)
    {
        if (inCollider.Owner.Layer == Layers.Number(WaterName))
            ComeIntoWater(inCollider);
        if (inCollider.Owner.Tag == ClimbingWall.ZoneTag && mSubState != AvatarSubState.WALLCLIMB)
            TakeHoldOfWall();
    }

    public void ApplySwimAnim(SwimAnimState inState)
    {
        var effect = inState switch
        {
            SwimAnimState.IDLE => _SwimIdleParticle,
            SwimAnimState.SWIM => _SwimParticle,
            SwimAnimState.SPLASH => _WaterSplashParticle,
            _ => null,
        };
        mSwimEffects.Show(inState, effect, _SwimParticleBone);
    }

    /// <summary>Shows how the water answers to a swimmer, or to somebody who flies close above it.</summary>
    public void UpdateWaterSplash()
    {
        var isSkimming = IsFlyingOrGliding() && mFlight.Speed > SkimSpeed;
        if (!isSkimming && (mSubState != AvatarSubState.SWIMMING || pPlayerMounted) || FindSurface() is not { } surface)
            return;
        if (isSkimming)
            PlayParticleAtPos(_WaterSkimParticle, surface, transform.Rotation);
        else
            ApplySwimAnim(mSwimEffects.Choose(mVelocity.Length(), Clock.Delta));
    }

    /// <summary>Shows an effect for a moment; there is none so far.</summary>
    public virtual void PlayParticleAtPos(Template? inEffect, Vector3 inPosition, Quaternion inRotation) { }

    /// <summary>A flight loses speed by what it runs into.</summary>
    private void Bump(Transform body, WalkerContact contact)
    {
        var isWater = contact.Object.Tag == WaterName;
        var share = Math.Clamp(-Vector3.Dot(body.Forward, contact.Normal), 0, 1);
        if (!isWater)
            mFlight.Rub(share, Clock.Delta);
        if (contact.Normal.Y > SteepestLean)
            mFlight.TouchDown(share, !isWater && AvAvatar.pLevelState == AvatarLevelState.NORMAL, Clock.Delta);
    }

    private void StepOnto(SceneObject platform)
    {
        mPlatformHitTime = Clock.Game;
        if (ReferenceEquals(Owner.Parent, platform))
            return;
        if (pIsPlayer)
            AvAvatar.SetParentTransform(platform.Transform);
        else
            Owner.SetParent(platform);
    }

    private void Push(Body body, WalkerContact contact)
    {
        var tag = contact.Object.Tag;
        if (
            contact.Direction.Y < SteepestPush
            || tag == "Projectile"
            || tag.StartsWith("PowerBall", StringComparison.Ordinal)
            || tag.StartsWith("Draggable", StringComparison.Ordinal)
        )
            return;
        body.Velocity = contact.Direction with { Y = 0 } * (pCurrentStateData?._PushPower ?? 0);
        contact.Object.Send("OnPushed", Owner);
    }

    private static bool FindGround(Vector3 from, float depth, out RayHit ground) =>
        PhysicsWorld.Ray(new Ray(from, -Vector3.UnitY), out ground, depth, Utilities.GetGroundRayCheckLayers());

    private float DepthIn(SceneObject water) => water.Transform.Position.Y - transform.Position.Y;

    private void ComeIntoWater(Collider water)
    {
        if (!IsFlyingOrGliding())
        {
            if (pPlayerMounted && Companion.pCurrent is { } pet && !pet.IsSwimming())
            {
                pet.CheckSwim(water);
                SetFlyingState(FlyingState.SkimOverWater);
            }
            if (
                mSubState is not (AvatarSubState.SWIMMING or AvatarSubState.UWSWIMMING)
                && DepthIn(water.Owner) > pStandingDepth
            )
                Swim(water.Owner);
        }
        else if (mSubState == AvatarSubState.GLIDING && mFlight.Speed < _FlySpeedLimitToSwim)
        {
            OnGlideLanding();
            Swim(water.Owner);
        }
        else if (mFlight.Phase != FlyingState.SkimOverWater)
        {
            SetFlyingState(FlyingState.SkimOverWater);
        }
        mWaterObject = water.Owner;
    }

    private void Swim(SceneObject water)
    {
        if (pIsPlayer && mState is AvatarState.ATTACK or AvatarState.JUMPBACK or AvatarState.TAKEHIT)
            AvAvatar.pInputEnabled = true;
        transform.Position = transform.Position with { Y = water.Transform.Position.Y - pStandingDepth };
        pState = AvatarState.IDLE;
        pSubState = AvatarSubState.SWIMMING;
        pCurrentAnim = "none";
        if (pPlayerMounted)
            ApplySwimAnim(SwimAnimState.NONE);
    }

    /// <summary>The ground is near enough to stand on.</summary>
    private void WadeOut()
    {
        if (mWaterObject == null)
            Log.Error($"Avatar {Name} in swim state, but no swim object");
        else if (DepthIn(mWaterObject) > pStandingDepth)
            return;
        pSubState = AvatarSubState.NORMAL;
        ApplySwimAnim(SwimAnimState.NONE);
        mWaterObject = null;
    }

    private void FloatUp(SceneObject water)
    {
        var missing = DepthIn(water) - pCurrentStateData!._Height * transform.WorldScale.Y;
        if (missing > 0)
            transform.Position += new Vector3(0, Math.Min(missing, FloatSpeed * Clock.Delta), 0);
    }

    private Vector3? FindSurface()
    {
        if (mWaterObject != null)
            return transform.Position with { Y = mWaterObject.Transform.Position.Y };
        var above = transform.Position + Vector3.UnitY * SurfaceAbove;
        return FindGround(above, SurfaceAbove + SurfaceBelow, out var hit) && hit.Collider.Owner.Tag == WaterName
            ? hit.Point
            : null;
    }

    /// <summary>An avatar that walks into the wall takes hold of it.</summary>
    private void TakeHoldOfWall()
    {
        if (
            transform.DirectionToLocal(mVelocity).Z <= pRestThreshold
            || !ClimbingWall.IsAhead(pChest, transform.Forward, out var wall)
        )
            return;
        if (mSpline is null)
            mTapped = null;
        else if (mTapped is { } goal && !ReferenceEquals(goal.Collider.Owner, wall.Collider.Owner))
            return;
        if (180 - Maths.Angle(transform.Forward, wall.Normal) > _WallClimbParams._AttachAngle)
            return;
        transform.Position = wall.Point + wall.Normal * _WallClimbParams._AttachOffset - transform.Up * _Height;
        transform.Forward = -wall.Normal;
        ClearSpline();
        mVelocity = default;
        pSubState = AvatarSubState.WALLCLIMB;
    }

    /// <summary>Stays at the wall; at its top it pulls itself up, at its side it falls off.</summary>
    private void ClimbOn()
    {
        var forward = Flat(transform.Forward);
        if (ClimbingWall.IsInReach(pChest, forward, _WallClimbParams._RaycastDistance, out var wall))
        {
            if (wall is not { } hold)
                return;
            transform.Forward = -hold.Normal;
            transform.Position =
                hold.Point + transform.DirectionToWorld(new Vector3(0, -_Height, -_WallClimbParams._AttachOffset));
        }
        else if (mVelocity.Y > pRestThreshold && FindLedge() is { } ledge)
        {
            PullUp(ledge);
        }
        else
        {
            pSubState = AvatarSubState.NORMAL;
        }
    }

    private Vector3? FindLedge()
    {
        var way = transform.Up * mWalker.Height + transform.Forward * _WallClimbParams._PullUpForwardDistance;
        return FindGround(transform.Position + way, mWalker.Height, out var ground) ? ground.Point : null;
    }

    private void PullUp(Vector3 ledge)
    {
        mLedge = ledge;
        mVelocity = default;
        StandUpright();
        if (pIsPlayer)
            AvAvatar.pInputEnabled = false;
        pCurrentAnim = pCurrentStateData?._StateAnims._Idle ?? "";
        AvAvatar.PlayAnim(Owner, _WallClimbParams._PullUpAnim, WrapMode.Clamp);
        pState = AvatarState.PAUSED;
        var clip = Owner.GetBelow<ClipPlayer>() is { } player ? player.Find(_WallClimbParams._PullUpAnim) : null;
        CallLater(nameof(StandOnLedge), clip == null ? 0 : clip.Length);
    }

    private void StandOnLedge()
    {
        transform.Position = mLedge;
        pSubState = AvatarSubState.NORMAL;
        pState = AvatarState.IDLE;
        if (pIsPlayer)
            AvAvatar.pInputEnabled = true;
        if (Owner.GetBelow<ClipPlayer>() is { } player)
            player.Stop();
        WalkOnFromWall();
    }

    private void StepOffWall()
    {
        pSubState = AvatarSubState.NORMAL;
        WalkOnFromWall();
    }

    /// <summary>The finger may have pointed further than the wall.</summary>
    private void WalkOnFromWall()
    {
        var goal = mTapped;
        mTapped = null;
        if (goal is not { } place || place.Normal.Y <= SteepestLean)
            return;
        MoveTo(place.Point);
        mTapped = goal;
    }
}
