namespace DEZidaz.Avatar;

/// <summary>The ball that bounces in an avatar's place and takes it along.</summary>
[Needs(typeof(Body))]
public class BouncingBall : ZVBehaviour
{
    private AvatarController? mRider;
    private float mStopThreshold = 1;
    private float mFallSpeed;

    /// <summary>Slower bounces end it.</summary>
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
        // It begins on the ground.
        if (mRider == null || mFallSpeed == 0)
            return;
        var speed = mFallSpeed * (mRider._AvatarBounceParams?._BounceDissipatingFactor ?? 0);
        // On hard ground it lands on its feet.
        if (speed < mStopThreshold || other.Owner.Tag != "Bounceable")
        {
            StopBouncing();
            return;
        }
        rigidbody!.Velocity = rigidbody.Velocity with { Y = speed };
        mRider.PlayBounceSound(true);
    }

    /// <summary>The rider stands on its lowest point, which would go round if the ball rolled, and through the ground.</summary>
    private void StandUpright()
    {
        transform.Rotation = Quaternion.Identity;
        rigidbody!.Spin = default;
    }
}
