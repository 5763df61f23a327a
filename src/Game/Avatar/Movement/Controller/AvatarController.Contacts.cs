namespace DEZidaz.Avatar;

/// <summary>What an avatar runs into: ground and walls, platforms, things to push, jump pads.</summary>
public partial class AvatarController
{
    private const string PlatformTag = "Platform";
    private const string WaterName = "Water";

    /// <summary>The upward part of the normal of the steepest ground, about 66 degrees.</summary>
    private const float SteepestGround = .4067366f;
    private const float ImpactRate = 5;

    /// <summary>An avatar that comes down from above more steeply than this doesn't push things.</summary>
    private const float SteepestPush = -.3f;

    public RandomSound? _JumpTriggerSound;

    private Vector3 mForwardCollisionNormal;
    private Vector3 mGroundCollisionNormal;
    private double mPlatformHitTime;

    public delegate void OnAvatarCollisionDelegate(SceneObject inAvatar, SceneObject inObject);

    public event OnAvatarCollisionDelegate? OnAvatarCollision;

    protected override void OnWalkerContact(WalkerContact contact)
    {
        OnAvatarCollision?.Invoke(Owner, contact.Object);
        if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING && !pFlyingGlidingMode && _MainRoot != null)
            Bump(_MainRoot, contact);
        if (contact.Object.Tag == PlatformTag)
            StepOnto(contact.Object);
        else if (transform.Parent != null && mPlatformHitTime != Clock.Game)
            LeaveParent();
        if (contact.Normal.Y > 0)
            TakeNormal(contact);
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

    private void Bump(Transform body, WalkerContact contact)
    {
        var isWater = contact.Object.Tag == WaterName;
        var share = Math.Clamp(-Vector3.Dot(body.Forward, contact.Normal), 0, 1) * Clock.Delta * ImpactRate;
        if (!isWater && mFlyingData != null)
            mFlightSpeed = Maths.Lerp(mFlightSpeed, mFlyingData._Speed.Min, share);
        if (contact.Normal.Y <= SteepestLean || mPitch <= 0)
            return;
        if (!isWater && AvAvatar.pLevelState == AvatarLevelState.NORMAL)
            mFlightSpeed = Maths.Lerp(mFlightSpeed, 0, share);
        mPitch = Maths.Lerp(mPitch, 0, Clock.Delta * ImpactRate);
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

    private void TakeNormal(WalkerContact contact)
    {
        if (contact.Normal.Y < SteepestGround)
            mForwardCollisionNormal = Vector3.Normalize(mForwardCollisionNormal + contact.Normal);
        else
            mGroundCollisionNormal = Vector3.Normalize(
                mGroundCollisionNormal + (contact.Object.Tag == "NoOrient" ? Vector3.UnitY : contact.Normal)
            );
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
        body.Velocity = contact.Direction with { Y = 0 } * (mCurrentStateData?._PushPower ?? 0);
        contact.Object.Send("OnPushed", Owner);
    }
}
