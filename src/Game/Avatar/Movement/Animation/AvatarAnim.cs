namespace DEZidaz.Avatar;

/// <summary>
/// Lets an avatar's state machine follow its movement, and plays canned animations over it: a wave, a flute. It sits on the child
/// "Avatar" of the figure, whose animator and controller it serves.
/// </summary>
public partial class AvatarAnim : ZVBehaviour
{
    private const int CarryLayer = 1;
    private const int IdleLayer = 2;
    private const int DragLayer = 3;
    private const int UnderwaterLayer = 4;
    private const float SpeedRate = 10;

    /// <summary>Seconds that a landing is shown.</summary>
    public float _MaxLandTime = .5f;

    /// <summary>What the model's own clips lack.</summary>
    public Clip[] _Clips;

    private Animator? mAnim;
    private AvatarController? mAC;
    private float mMaxSpeed;
    private float mLandTimer;

    // True while another player's messages say how this avatar moves.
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
        // Below the world nobody sees it.
        mAnim!.Enabled = !pIsPlayer || !mAC.pIsWaiting;
        if (mAC.pCurrentStateData is not { } data)
            return;
        // A gesture that holds it still is ended by whoever asked for it.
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

    /// <summary>Wherever it is shown next, and whoever moves it meanwhile: it begins on its feet.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        EndCannedAnim(true);
        ForgetState();
        if (pHasRig)
            mAnim!.Set("fSpeed", 0f);
    }

    /// <summary>For clips: passes one of their events on to the object and all below it.</summary>
    public void Message(string inMessage) => Owner.SendBelow(inMessage);

    /// <summary>Hears requests to play something.</summary>
    public void Animate(AvatarAnimation inAnimation) => Play(inAnimation, inAnimation.mFadeLength);

    /// <summary>The same without a fade.</summary>
    public void ApplyAnim(AvatarAnimation inAnimation) => Play(inAnimation, 0);

    private void Play(AvatarAnimation wish, float fade)
    {
        if (!pHasRig || wish.mName.Length == 0)
            return;
        // What shall stay in its last pose covers the state machine until somebody stops it.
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
