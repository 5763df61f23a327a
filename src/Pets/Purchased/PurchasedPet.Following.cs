/*
 * Keeps a purchased pet near its avatar and on the ground. SetAvatar registers the pet with the
 * avatar's AvatarController, and the OnAvatar methods then switch following on or off around
 * springboards, slides and ziplines. The flags they set are read later: mAvatarAirborne by
 * UpdateAvatarTargetPosition, the springboard and slide flags by SetPosOnSpline. Movement off
 * those splines ends in FallToGround, which works on a cached ground check.
 */
namespace DEZidaz.Pet;

/// <summary>Follows the avatar, driven by its movement events.</summary>
public partial class PurchasedPet
{
    private bool mAvatarAirborne;
    private bool mOnSpringBoardSpline;
    private bool mWaitingAtSpringBoard;
    private bool mbFollowingAvatarBeforeSlide = true;
    /// <summary>
    /// While set, SetPosOnSpline keeps the height of the spline instead of pulling the pet to the
    /// ground.
    /// </summary>
    private bool mOnSlide;
    private float mSlideSpeed;
    /// <summary>
    /// Delay between the end of the avatar's slide and EnableAvatarFollowingAfterSlide; mOnSlide
    /// stays set in the meantime.
    /// </summary>
    private float mSlideEndFallDuration = 1;

    public override void SetAvatar(Transform? inAvatar, bool inSpawnEffect, bool inTeleportPet)
    {
        // The old controller has to be released while mAvatar still refers to its avatar. After
        // the base call, it would keep pointing at this pet.
        RemoveCurrentAvatarObserver();
        // The base class receives false for both options, even from callers that pass true, such
        // as OnAttachToAvatar.
        base.SetAvatar(inAvatar, false, false);
        AttachAvatarObserver();
    }

    public void RemoveCurrentAvatarObserver()
    {
        if (mAvatar != null && mAvatar.Get<AvatarController>() is { } controller)
            controller.SetPet(null);
    }

    public void AttachAvatarObserver()
    {
        if (mAvatar != null && mAvatar.Get<AvatarController>() is { } controller)
            controller.SetPet(this);
    }

    public void OnAttachToAvatar(SceneObject inPlayer) => SetAvatar(inPlayer.Transform, true, true);

    /// <summary>No effect: the pet stays with its avatar.</summary>
    public void OnAvatarDetachPets() { }

    // Unused; kept for compatibility.
    public void EnableProximity() { }

    public void SetProximityEnabled(bool inOn) { }

    public void DisableProximity() { }

    public void OnAvatarLaunchModeStarted() => mAvatarAirborne = true;

    public void OnAvatarGlideModeEnded() => mAvatarAirborne = false;

    public override void OnAvatarSpringBoardStateEnded()
    {
        // A pet that neither rode nor waited at the springboard keeps its current state and
        // movement.
        if (!mOnSpringBoardSpline && !mWaitingAtSpringBoard)
            return;
        mOnSpringBoardSpline = false;
        mWaitingAtSpringBoard = false;
        SetState(Character_State.idle);
        if (mAvatar != null)
            SetFollowAvatar(true);
    }

    public void StartSliding()
    {
        mOnSlide = true;
        Speed = mSlideSpeed;
    }

    public override void OnAvatarSlidingStateEnded(Vector3 inPosition) =>
        CallLater(nameof(EnableAvatarFollowingAfterSlide), mSlideEndFallDuration);

    public void EnableAvatarFollowingAfterSlide()
    {
        if (!mbFollowingAvatarBeforeSlide)
            return;
        // The slide's spline is dropped before following resumes, so that only one of them steers
        // the pet.
        if (mSpline is not null)
            SetSpline(null);
        SetState(Character_State.idle);
        SetFollowAvatar(true);
        mOnSlide = false;
    }

    public void OnAvatarZiplineStateStarted()
    {
        SetState(Character_State.idle);
        SetFollowAvatar(false);
    }

    public override void OnAvatarZiplineStateEnded()
    {
        SetState(Character_State.idle);
        SetFollowAvatar(true);
    }

    public override void OnAvatarSetPositionDone(Vector3 inPosition)
    {
        // A pet that is not following stays where it is when its avatar is repositioned.
        if (!FollowingAvatar())
            return;
        SetState(Character_State.idle);
        MoveToAvatar();
    }

    /// <summary>Switches to the avatar's other side for each new path.</summary>
    public override void GenerateMoveToPath() => mAvatarOffsetSign = -mAvatarOffsetSign;

    public override void MoveToDone(Transform? inTarget)
    {
        base.MoveToDone(inTarget);
        FallToGround();
        // Only arrival at the avatar's target makes the pet idle; after any other target its state
        // is left as it is.
        if (inTarget != null && inTarget == mAvatarTarget)
            SetState(Character_State.idle);
    }

    public override void UpdateAvatarTargetPosition()
    {
        if (pHeel.ChooseSide(0, out var angle, out _))
            pHeel.Place(
                angle,
                SideDistance,
                SideStep,
                mAvatarAirborne ? _MaxHeightDiffWithAvatarGliding : _MaxHeightDiffWithAvatar
            );
    }

    public override void SetPosOnSpline(float p)
    {
        // The spline supplies X and Z only. The old height is put back because the ground check
        // starts at a fixed distance above the pet: from Y 2, a spline point at Y 8 is still
        // checked from just above 2.
        var height = transform.Position.Y;
        base.SetPosOnSpline(p);
        if (mOnSpringBoardSpline || mOnSlide)
            return;
        transform.Position = transform.Position with { Y = height };
        FallToGround();
    }

    /// <summary>
    /// Snaps the pet to the ground, with at most ten ground checks per second. Without ground it moves to the world's
    /// origin.
    /// </summary>
    public override void FallToGround()
    {
        // Between checks the last collider and height are reused, so a pet moving over a slope may
        // keep the old height for up to a tenth of a second.
        if (Clock.Real - mLastTimeFallToGroundTest >= GroundPeriod)
        {
            mLastTimeFallToGroundTest = Clock.Real;
            mLastCollider = Utilities.GetGroundHeight(
                transform.Position + Vector3.UnitY * GroundCheckStartHeight,
                GroundCheckDist,
                out mLastGroundHeight
            );
        }
        if (mLastCollider == null)
        {
            transform.Position = Vector3.Zero;
            return;
        }
        CheckSwim(mLastCollider);
        transform.Position = transform.Position with { Y = mLastGroundHeight };
    }
}
