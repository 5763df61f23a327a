namespace DEZidaz.Avatar;

/// <summary>Bounces on soft ground: a ball of its own does that for it.</summary>
public partial class AvatarController
{
    public AvatarBounceParams? _AvatarBounceParams;

    private bool mIsBouncing;
    private SceneObject? mBouncingObject;

    public bool IsAllowedToBounce() =>
        pIsPlayer
        && _AvatarBounceParams != null
        && _AvatarBounceParams._BouncingAreas.Contains(ResourceManager.pCurrentLevel);

    public void StartBouncing()
    {
        if (_AvatarBounceParams is not { } settings || settings._BouncingObject == null)
            return;
        if (mBouncingObject == null)
        {
            mBouncingObject = settings._BouncingObject.Copy();
            mBouncingObject.Send("SetBounceStopThreshold", settings._BounceStopThreshold);
        }
        mIsBouncing = true;
        mBouncingObject.Transform.Position = transform.Position;
        if (mBouncingObject.Get<Body>() is { } body)
            body.Velocity = mVelocity with
            {
                Y = GetJumpVelocity(mCurrentStateData?._JumpValues._MinJumpHeight ?? 0) * settings._BouncingFactor,
            };
        mBouncingObject.Send("StartBouncing", this);
    }

    public void PlayBounceSound(bool inWithAnimation)
    {
        _AvatarBounceParams?._BounceSound?.Play(true);
        if (
            !inWithAnimation
            || GetRandomJumpAnimData() is not { } look
            || mCurrentStateData is not { _JumpValues: { } jump }
        )
            return;
        jump._JumpAnim = look._JumpAnim;
        jump._FallAnim = look._FallAnim;
        jump._LandAnim = look._LandAnim;
        pCurrentAnim = jump._JumpAnim;
        AvAvatar.PlayAnim(Owner, jump._JumpAnim, WrapMode.Once);
    }

    public void StopBouncing()
    {
        mIsBouncing = false;
        pState = AvatarState.FALLING;
        pSubState = AvatarSubState.NORMAL;
    }

    public void StopBouncingObject()
    {
        if (mBouncingObject != null)
            mBouncingObject.Send("StopBouncing");
    }

    private void SteerBounce(float speed)
    {
        var push = (Flat(transform.Forward) * speed) with { Y = pGravity * pGravityMultiplier };
        if (mBouncingObject != null)
            mBouncingObject.Send("UpdateAvatarVelocity", push * Clock.Delta);
    }
}
