/*
 * Hands the avatar's movement over to a separate ball object while it bounces. Touch checks a
 * contact and starts the bounce through Begin, after which Steer passes movement on to the ball by
 * message. StopBall only sends the ball a message; IsBouncing itself is cleared by End or Forget.
 */
namespace DEZidaz.Avatar;

/// <summary>Bouncing on soft ground: a <see cref="BouncingBall"/> bounces in the avatar's place and takes it along.</summary>
internal sealed class SoftGround(AvatarController figure, Jumps jumps)
{
    private SceneObject? mBall;

    public bool IsBouncing { get; private set; }

    /// <summary>True only for the child's own avatar, and only in certain levels.</summary>
    public bool IsAllowed =>
        figure.pIsPlayer && figure._AvatarBounceParams?._BouncingAreas.Contains(ResourceManager.pCurrentLevel) == true;

    /// <summary>Starts bouncing if the avatar comes down fast enough.</summary>
    public void Touch(WalkerContact contact)
    {
        // Only the speed along the normal counts: a velocity of (3, -4, 0) on level ground gives
        // 4, however fast the avatar runs across it.
        if (
            contact.Object.Tag == "Bounceable"
            && contact.Normal.Y > AvatarController.SteepestLean
            && !IsBouncing
            && IsAllowed
            && MathF.Abs(Vector3.Dot(figure.pVelocity, contact.Normal))
                > figure._AvatarBounceParams!._BounceStartThreshold
        )
            Begin();
    }

    public void Begin()
    {
        if (figure._AvatarBounceParams is not { } settings || settings._BouncingObject == null)
            return;
        // The ball is copied once and then reused, so it gets its stop threshold only when it is
        // copied.
        if (mBall == null)
        {
            mBall = settings._BouncingObject.Copy();
            mBall.Send("SetBounceStopThreshold", settings._BounceStopThreshold);
        }
        IsBouncing = true;
        mBall.Transform.Position = figure.transform.Position;
        var height = figure.pCurrentStateData?._JumpValues._MinJumpHeight ?? 0;
        // Sideways speed carries over, but the fall is replaced by a jump's take-off speed times
        // the factor. Without state data the height is 0, and so is that speed.
        if (mBall.Get<Body>() is { } body)
            body.Velocity = figure.pVelocity with { Y = jumps.GetSpeed(height) * settings._BouncingFactor };
        mBall.Send("StartBouncing", figure);
    }

    public void Steer(float speed)
    {
        var push = (figure.pHeading * speed) with { Y = figure.pGravity * figure.pGravityMultiplier };
        if (mBall != null)
            mBall.Send("UpdateAvatarVelocity", push * Clock.Delta);
    }

    /// <summary>Stops the ball, which then releases the avatar.</summary>
    public void StopBall()
    {
        if (mBall != null)
            mBall.Send("StopBouncing");
    }

    /// <summary>
    /// Clears only the flag; unlike End, it leaves the avatar's states as they are.
    /// </summary>
    public void Forget() => IsBouncing = false;

    public void End()
    {
        IsBouncing = false;
        figure.pState = AvatarState.FALLING;
        figure.pSubState = AvatarSubState.NORMAL;
    }

    public void PlaySound(bool isAnimated)
    {
        figure._AvatarBounceParams?._BounceSound?.Play(true);
        if (
            !isAnimated
            || figure.pCurrentStateData is not { _JumpValues: { } jump }
            || AvatarJump.Draw(jump._JumpAnimData) is not { } look
        )
            return;
        jump.LookLike(look);
        figure.pCurrentAnim = jump._JumpAnim;
        AvAvatar.PlayAnim(figure.Owner, jump._JumpAnim, WrapMode.Once);
    }
}
