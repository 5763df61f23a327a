namespace DEZidaz.Avatar;

/// <summary>
/// Animation driver of an avatar: sets the parameters of its state machine according to its movement, and plays canned animations on top.
/// It sits on the child object "Avatar" and drives the animator of the figure above.
/// </summary>
public partial class AvatarAnim : ZVBehaviour
{
    private const int CarryLayer = 1;
    private const int IdleLayer = 2;
    private const int DragLayer = 3;
    private const int UnderwaterLayer = 4;
    private const float SpeedRate = 10;

    /// <summary>Seconds for which a landing is shown.</summary>
    public float _MaxLandTime = .5f;

    /// <summary>Clips that are added to the model's own ones.</summary>
    public Clip[] _Clips;

    private Animator? mAnim;
    private AvatarController? mAC;
    private float mMaxSpeed;
    private float mLandTimer;

    // True while packed states of another player determine the animation.
    private bool mUseMMO;
    private bool mTimedOut;

    private bool pIsPlayer => ReferenceEquals(AvAvatar.pObject, mAC!.Owner);

    private bool pHasRig => mAnim != null && mAnim.Machine != null;

    protected override void Start()
    {
        base.Start();
        mAnim = Owner.GetAbove<Animator>();
        mAC = Owner.GetAbove<AvatarController>();
        if (!pHasRig)
            return;
        foreach (var clip in _Clips)
            mAnim!.Get<ClipPlayer>()!.Add(clip);
        mAnim!.Rebind();
        mAnim.SetWeight(0, 1);
        SetWeight(CarryLayer, 0);
        SetWeight(IdleLayer, 0);
    }

    protected override void LateUpdate()
    {
        if (mAC == null || !pHasRig)
            return;
        // An avatar that waits below the world isn't visible.
        mAnim!.Enabled = !pIsPlayer || !mAC.pIsWaiting;
        if (mAC.pCurrentStateData is not { } data)
            return;
        // A canned animation that freezes the avatar has to be ended by the code that started it.
        if (mAC.pState != AvatarState.NONE || !mCannedFreezePlayer)
            UpdateCannedAnim();
        if (mAC.pState == AvatarState.NONE)
            return;
        mMaxSpeed = data._MaxForwardSpeed;
        var velocity = mTimedOut ? default : mAC.pVelocity;
        if (!mUseMMO)
            ShowJump(velocity.Y);
        ShowLoad();
        ShowSpeed((velocity with { Y = 0 }).Length());
        mAnim!.Set("bSwim", mAC.pSubState == AvatarSubState.SWIMMING);
        mAnim.Set("bUWSwim", mAC.pSubState == AvatarSubState.UWSWIMMING);
        if (!mUseMMO)
        {
            mAnim.Set("bMounted", mAC.pPlayerMounted);
            mAnim.Set(
                "bGliding",
                !mAC.pPlayerMounted && mAC.pSubState is AvatarSubState.GLIDING or AvatarSubState.FLYING
            );
        }
        mAnim.Set("bClimb", mAC.pSubState == AvatarSubState.WALLCLIMB);
        if (pIsPlayer)
            CountIdleTime();
    }

    /// <summary>Resets the animation, so that the avatar stands on its feet wherever it is shown next.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        EndCannedAnim(true);
        ForgetState();
        if (pHasRig)
            mAnim!.Set("fSpeed", 0f);
    }

    /// <summary>Called by the events of clips: forwards a message to the object and everything below it.</summary>
    public void Message(string inMessage) => Owner.SendBelow(inMessage);

    /// <summary>Called by message to play an animation.</summary>
    public void Animate(AvatarAnimation inAnimation) => Play(inAnimation, inAnimation.mFadeLength);

    /// <summary>Called by message to play an animation without a cross-fade.</summary>
    public void ApplyAnim(AvatarAnimation inAnimation) => Play(inAnimation, 0);

    private void Play(AvatarAnimation wish, float fade)
    {
        if (!pHasRig || wish.mName.Length == 0)
            return;
        // An animation that keeps its last pose overrides the state machine until it is stopped.
        if (wish.mWrapMode != WrapMode.Clamp && mAnim!.HasState(wish.mName))
        {
            mAnim.Play(wish.mName);
            return;
        }
        var player = mAnim!.Get<ClipPlayer>()!;
        if (wish.IsEnabled(AvatarAnimation.USE_WRAP_MODE))
            player.Wrap = wish.mWrapMode;
        if (wish.IsEnabled(AvatarAnimation.USE_SPEED))
            player.SetSpeed(wish.mName, wish.mSpeed);
        player.CrossFade(wish.mName, wish.IsEnabled(AvatarAnimation.USE_FADE_LENGTH) ? fade : 0);
        if (wish.mOffset > 0 && wish.IsEnabled(AvatarAnimation.USE_OFFSET))
            player.SetTime(wish.mName, wish.mOffset);
    }

    private void ShowJump(float rising)
    {
        var isFalling = mAC!.pState == AvatarState.FALLING;
        if (isFalling)
        {
            mLandTimer = 0;
            mAnim!.Set("bLand", false);
            if (rising >= 0)
                mAnim.Set("bJump", true);
            mAnim.Set("bFall", rising < 0);
            return;
        }
        if (mAnim!.GetBool("bFall") || mAnim.GetBool("bJump"))
            mLandTimer = _MaxLandTime;
        mAnim.Set("bLand", mLandTimer > 0);
        mAnim.Set("bJump", false);
        mAnim.Set("bFall", false);
        mLandTimer -= Clock.Delta;
    }

    private void ShowLoad()
    {
        var carries = mUseMMO ? mAnim!.GetBool("bCarry") : mAC!.pPlayerCarrying;
        var drags = mUseMMO ? mAnim!.GetBool("bDrag") : mAC!.pPlayerDragging;
        var dives = mAC!.pSubState == AvatarSubState.DIVESUIT;
        mAnim!.Set("bCarry", carries);
        mAnim.Set("bDrag", drags);
        mAnim.Set("bUnderwaterWalk", dives);
        SetWeight(CarryLayer, carries ? 1 : 0);
        SetWeight(DragLayer, drags ? 1 : 0);
        SetWeight(UnderwaterLayer, dives ? 1 : 0);
    }

    private void ShowSpeed(float speed)
    {
        var share =
            mAC!.pState == AvatarState.FALLING ? 1
            : mMaxSpeed > 0 ? Math.Min(speed, mMaxSpeed) / mMaxSpeed
            : 0;
        mAnim!.Set("fSpeed", Maths.Lerp(mAnim.GetFloat("fSpeed"), share, Clock.Delta * SpeedRate));
        if (pIsPlayer)
            mAnim.Set("fHorizontal", ZVInput.GetAxis("Horizontal"));
    }

    private void SetWeight(int layer, float weight)
    {
        if (layer < mAnim!.LayerCount)
            mAnim.SetWeight(layer, weight);
    }
}
