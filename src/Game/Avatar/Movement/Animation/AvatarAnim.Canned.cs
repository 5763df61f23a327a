/*
 * Runs one canned animation at a time on top of the state machine. PlayCannedAnim ends the
 * previous one, notes the rules for the new one and starts it; LateUpdate then calls
 * UpdateCannedAnim, which ends it when it is nearly over or the avatar moves, as far as those
 * rules allow. OnDisable ends it too. An empty mCannedAnimName means that none is running.
 */
namespace DEZidaz.Avatar;

/// <summary>Part of the class that plays canned animations: things that an avatar does once in between, such as a wave.</summary>
public partial class AvatarAnim
{
    /// <summary>
    /// Share of a pass through the clip, from 0 to 1, at which it counts as over.
    /// </summary>
    private const float NearlyOver = .95f;

    private string mCannedAnimName = "";
    private bool mCannedMoveAbort;
    private bool mCannedEndAbort;
    private bool mCannedFreezePlayer;
    private OnCannedAnimEnd? mOnCannedAnimEnd;

    public delegate void OnCannedAnimEnd(string inName);

    /// <summary>Called by message from <see cref="AvAvatar.PlayCannedAnim"/>.</summary>
    public void PlayCannedAnim(string inName) => PlayCannedAnim(inName, null);

    /// <summary>
    /// Ends by itself or on movement, and leaves the player free to move.
    /// </summary>
    public void PlayCannedAnim(string inName, OnCannedAnimEnd? inOnEnd) =>
        PlayCannedAnim(inName, true, true, false, inOnEnd);

    public void PlayCannedAnim(
        string inName,
        bool inQuitOnMovement,
        bool inQuitOnEnd,
        bool inFreezePlayer,
        OnCannedAnimEnd? inOnEnd
    )
    {
        // The callback isn't called either if nothing is started here.
        if (mUseMMO || !pHasRig || string.IsNullOrEmpty(inName))
            return;
        // Must come before the fields are overwritten, as it needs the old name, freeze flag and
        // callback to finish the previous animation.
        EndCannedAnim(true);
        mAnim!.Set(inName, true);
        mCannedAnimName = inName;
        mCannedMoveAbort = inQuitOnMovement;
        mCannedEndAbort = inQuitOnEnd;
        mCannedFreezePlayer = inFreezePlayer;
        mOnCannedAnimEnd = inOnEnd;
        mAnim.Play(inName);
        if (inFreezePlayer)
            Freeze(true);
    }

    /// <summary>
    /// The flag only decides whether the controller is told; the callback given to PlayCannedAnim
    /// is invoked in both cases.
    /// </summary>
    public void EndCannedAnim(bool inUseCallback)
    {
        if (mUseMMO || !pHasRig || mCannedAnimName.Length == 0)
            return;
        var name = mCannedAnimName;
        mAnim!.Set(name, false);
        // Cleared before the callbacks run, so that a call to EndCannedAnim from one of them
        // returns at once instead of ending the same animation again.
        mCannedAnimName = "";
        if (mCannedFreezePlayer)
            Freeze(false);
        if (inUseCallback && mAC != null)
            mAC.OnCannedAnimEnd(name);
        mOnCannedAnimEnd?.Invoke(name);
    }

    public void UpdateCannedAnim()
    {
        if (mUseMMO || !pHasRig || mCannedAnimName.Length == 0)
            return;
        var state = mAnim!.GetState();
        // The time counts passes, so its fraction is the place in the current one: 2.97 gives .97
        // and is over, 3.1 gives .1 and isn't. The name is compared because the machine may show
        // another state.
        var isOver = state.Name == mCannedAnimName && state.Time - MathF.Floor(state.Time) >= NearlyOver;
        // Input counts as movement even if the avatar stays where it is.
        var isMoving =
            IsWalking() || MathF.Abs(ZVInput.GetValue("Vertical")) + MathF.Abs(ZVInput.GetValue("Horizontal")) > 0;
        if (mCannedEndAbort && isOver || mCannedMoveAbort && isMoving)
            EndCannedAnim(true);
    }

    /// <summary>True if the avatar walks by itself or is moved by other code, such as a map.</summary>
    private bool IsWalking() =>
        mAC != null
        && (mAC.pState == AvatarState.MOVING || mAC.pState == AvatarState.NONE && mAnim!.GetFloat("fSpeed") > 0);

    /// <summary>
    /// Acts on the child's own avatar, whichever object this component sits on. Unfreezing sets
    /// IDLE and doesn't bring back an earlier state.
    /// </summary>
    private static void Freeze(bool on)
    {
        AvAvatar.pState = on ? AvatarState.NONE : AvatarState.IDLE;
        AvAvatar.SetUIActive(!on);
    }
}
