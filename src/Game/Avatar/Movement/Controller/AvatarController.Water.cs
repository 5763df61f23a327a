namespace DEZidaz.Avatar;

/// <summary>Wading, swimming and skimming over water. A volume of water lies on the layer "Water"; its object stands at the surface.</summary>
public partial class AvatarController
{
    /// <summary>Metres a second that a swimmer floats up at most.</summary>
    private const float FloatSpeed = 1;
    private const float SkimSpeed = 5;
    private const float TreadSpeed = .2f;

    /// <summary>Seconds of the splash at the beginning.</summary>
    private const float mWaterSplashInterval = 1;
    private static readonly Vector3 EffectOffset = new(0, .4f, 0);

    /// <summary>A flyer that is slower falls into the water.</summary>
    public float _FlySpeedLimitToSwim = 2;
    public Template? _WaterSplashParticle;
    public Template? _SwimParticle;
    public Template? _SwimIdleParticle;
    public Template? _WaterSkimParticle;
    public Transform? _SwimParticleBone;

    private SceneObject? mWaterObject;
    private SceneObject? mWaterParticles;
    private SwimAnimState mSwimAnimState;
    private float mWaterCheckTime;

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
        if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING)
            SetFlyingState(FlyingState.Normal);
        ApplySwimAnim(SwimAnimState.NONE);
        mWaterObject = null;
    }

    /// <summary>Whether it swims or climbs in a volume that it has come into.</summary>
    public void CheckForSubStateChange(Collider inCollider)
    {
        if (inCollider.Owner.Layer == Layers.Number(WaterName))
            ComeIntoWater(inCollider);
        if (inCollider.Owner.Tag == WallClimbTag && mSubState != AvatarSubState.WALLCLIMB)
            TakeHoldOfWall();
    }

    public void ApplySwimAnim(SwimAnimState inState)
    {
        if (inState == mSwimAnimState)
            return;
        mSwimAnimState = inState;
        if (mWaterParticles != null)
            StopParticles(mWaterParticles);
        mWaterParticles = null;
        var effect = inState switch
        {
            SwimAnimState.IDLE => _SwimIdleParticle,
            SwimAnimState.SWIM => _SwimParticle,
            SwimAnimState.SPLASH => _WaterSplashParticle,
            _ => null,
        };
        if (_SwimParticleBone == null)
        {
            Log.Error("_SwimParticleBone not set to attach water particle.");
            return;
        }
        if (effect == null)
            return;
        mWaterParticles = PlayParticles(effect, _SwimParticleBone.Position + EffectOffset);
        if (mWaterParticles != null)
            mWaterParticles.SetParent(_SwimParticleBone.Owner);
    }

    /// <summary>Shows the splash of the first second, then what fits the swimmer's speed.</summary>
    public void UpdateWaterSplash()
    {
        var isSkimming = mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING && mFlightSpeed > SkimSpeed;
        if (!isSkimming && (mSubState != AvatarSubState.SWIMMING || pPlayerMounted))
            return;
        if (!FindSurface(out var surface))
            return;
        if (isSkimming)
        {
            PlayParticleAtPos(_WaterSkimParticle, surface, transform.Rotation);
        }
        else if (mSwimAnimState == SwimAnimState.NONE)
        {
            ApplySwimAnim(SwimAnimState.SPLASH);
            mWaterCheckTime = 0;
        }
        else if (mWaterCheckTime >= mWaterSplashInterval)
        {
            ApplySwimAnim(mVelocity.Length() < TreadSpeed ? SwimAnimState.IDLE : SwimAnimState.SWIM);
        }
        mWaterCheckTime += Clock.Delta;
    }

    private float pStandingDepth => _Height * transform.WorldScale.Y;

    private float DepthIn(SceneObject water) => water.Transform.Position.Y - transform.Position.Y;

    private void ComeIntoWater(Collider water)
    {
        var wasFlying = mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING;
        if (!wasFlying && pPlayerMounted && Companion.pCurrent is { } pet && !pet.IsSwimming())
        {
            pet.CheckSwim(water);
            SetFlyingState(FlyingState.SkimOverWater);
        }
        if (wasFlying)
        {
            if (mSubState == AvatarSubState.GLIDING && mFlightSpeed < _FlySpeedLimitToSwim)
            {
                OnGlideLanding();
                Swim(water.Owner);
            }
            else if (mFlyingState != FlyingState.SkimOverWater)
            {
                SetFlyingState(FlyingState.SkimOverWater);
            }
        }
        else if (
            mSubState is not (AvatarSubState.SWIMMING or AvatarSubState.UWSWIMMING)
            && DepthIn(water.Owner) > pStandingDepth
        )
        {
            Swim(water.Owner);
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
        var missing = DepthIn(water) - mCurrentStateData!._Height * transform.WorldScale.Y;
        if (missing > 0)
            transform.Position += new Vector3(0, Math.Min(missing, FloatSpeed * Clock.Delta), 0);
    }

    private bool FindSurface(out Vector3 surface)
    {
        surface = transform.Position;
        if (mWaterObject != null)
        {
            surface.Y = mWaterObject.Transform.Position.Y;
            return true;
        }
        if (
            !PhysicsWorld.Ray(
                new Ray(surface + new Vector3(0, .5f, 0), -Vector3.UnitY),
                out var hit,
                5.5f,
                Utilities.GetGroundRayCheckLayers()
            )
        )
        {
            mWaterCheckTime = 0;
            return false;
        }
        surface = hit.Point;
        return hit.Collider.Owner.Tag == WaterName;
    }
}
