namespace DEZidaz.Avatar;

/// <summary>What an avatar comes upon: ground and platforms, things to push, jump pads, water and walls.</summary>
public partial class AvatarController
{
    /// <summary>A flyer that is slower falls into the water.</summary>
    public float _FlySpeedLimitToSwim = 2;
    public Template? _WaterSplashParticle;
    public Template? _SwimParticle;
    public Template? _SwimIdleParticle;
    public Template? _WaterSkimParticle;
    public Transform? _SwimParticleBone;
    public AvatarWallClimbParams _WallClimbParams = new();
    public RandomSound? _JumpTriggerSound;

    public delegate void OnAvatarCollisionDelegate(SceneObject inAvatar, SceneObject inObject);

    public event OnAvatarCollisionDelegate? OnAvatarCollision;

    protected override void OnWalkerContact(WalkerContact contact)
    {
        OnAvatarCollision?.Invoke(Owner, contact.Object);
        if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING && !pFlyingGlidingMode && _MainRoot != null)
            Bump(_MainRoot, contact);
        mFeet.Touch(contact);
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

    protected override void OnTriggerExit(Collider other) => mSwimmer.Leave(other.Owner);

    /// <summary>Whether it swims or climbs in a volume that it has come into.</summary>
    public void CheckForSubStateChange(Collider inCollider)
    {
        if (inCollider.Owner.Layer == Layers.Number(Swimmer.WaterName))
            mSwimmer.Enter(inCollider);
        if (inCollider.Owner.Tag == ClimbingWall.ZoneTag && mSubState != AvatarSubState.WALLCLIMB)
            mClimber.TakeHold();
    }

    public void ApplySwimAnim(SwimAnimState inState) => mSwimmer.Show(inState);

    public void UpdateWaterSplash() => mSwimmer.ShowSplash();

    /// <summary>Shows an effect for a moment; there is none so far.</summary>
    public virtual void PlayParticleAtPos(Template? inEffect, Vector3 inPosition, Quaternion inRotation) { }

    /// <summary>The end of a pull-up onto a wall.</summary>
    internal void StandOnLedge() => mClimber.StandOnLedge();

    /// <summary>A flight loses speed by what it runs into.</summary>
    private void Bump(Transform body, WalkerContact contact)
    {
        var isWater = contact.Object.Tag == Swimmer.WaterName;
        var share = Math.Clamp(-Vector3.Dot(body.Forward, contact.Normal), 0, 1);
        if (!isWater)
            mFlight.Rub(share, Clock.Delta);
        if (contact.Normal.Y > SteepestLean)
            mFlight.TouchDown(share, !isWater && AvAvatar.pLevelState == AvatarLevelState.NORMAL, Clock.Delta);
    }
}
