namespace DEZidaz.Avatar;

/// <summary>Physics ball that bounces in an avatar's place and takes it along.</summary>
[Needs(typeof(Body))]
public class BouncingBall : ZVBehaviour
{
    private AvatarController? mRider;
    private float mStopThreshold = 1;
    private float mFallSpeed;

    /// <summary>Sets the speed below which the bouncing ends.</summary>
    public void SetBounceStopThreshold(float inSpeed) => mStopThreshold = inSpeed;

    public void StartBouncing(AvatarController inRider)
    {
        mRider = inRider;
        StandUpright();
        if (collider != null)
            PhysicsWorld.Ignore(collider, inRider.pController);
    }

    public void UpdateAvatarVelocity(Vector3 inPush) => rigidbody!.Velocity += inPush with { Y = 0 };

    public void StopBouncing()
    {
        if (mRider == null)
            return;
        var rider = mRider;
        mRider = null;
        rider.StopBouncing();
    }

    protected override void Update()
    {
        if (mRider == null)
            return;
        StandUpright();
        mFallSpeed = Math.Max(0, -rigidbody!.Velocity.Y);
        mRider.transform.Position = transform.Position;
    }

    protected override void OnContact(Collider other)
    {
        // The first contact is with the ground on which the ball starts.
        if (mRider == null || mFallSpeed == 0)
            return;
        var speed = mFallSpeed * (mRider._AvatarBounceParams?._BounceDissipatingFactor ?? 0);
        // On hard ground, the avatar lands on its feet.
        if (speed < mStopThreshold || other.Owner.Tag != "Bounceable")
        {
            StopBouncing();
            return;
        }
        rigidbody!.Velocity = rigidbody.Velocity with { Y = speed };
        mRider.PlayBounceSound(true);
    }

    /// <summary>
    /// Keeps the ball from rolling. The rider stands on its lowest point, which would turn with it and go through the ground.
    /// </summary>
    private void StandUpright()
    {
        transform.Rotation = Quaternion.Identity;
        rigidbody!.Spin = default;
    }
}
