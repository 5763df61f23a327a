namespace DEZidaz.AI;

/// <summary>
/// Common access to an actor's animation clips, whether an animator state machine or a plain clip player plays them.
/// </summary>
public readonly struct ActorClips(SceneObject inOwner)
{
    private readonly ZVAnimator? mStates = inOwner.Get<ZVAnimator>();
    private readonly ClipPlayer? mPlayer = inOwner.Get<ClipPlayer>();

    public bool Has(string inName) =>
        mStates != null ? mStates.HasState(0, inName) : mPlayer != null && mPlayer.Find(inName) != null;

    public bool IsPlaying(string inName) =>
        mStates != null ? mStates.IsPlaying(inName) : mPlayer != null && mPlayer.IsPlaying(inName);

    public float LengthOf(string inName) =>
        mStates != null ? mStates.GetStateClipLength(inName, 0)
        : mPlayer != null && mPlayer.Find(inName) is { } clip ? clip.Length
        : 0;

    /// <summary>Seconds left until the clip ends; 0 if it isn't playing.</summary>
    public float Left(string inName) =>
        !IsPlaying(inName)
            ? 0
            : LengthOf(inName) - (mStates != null ? mStates.GetClipCurrentTime(0) : mPlayer!.GetTime(inName));

    /// <summary>Returns false if there is no such clip.</summary>
    public bool Play(string inName, float inFade = .3f, float inSpeed = 1)
    {
        if (!Has(inName))
            return false;
        if (mStates != null)
            mStates.Play(inName, 0);
        else
        {
            mPlayer!.CrossFade(inName, inFade);
            mPlayer.SetSpeed(inName, inSpeed);
        }
        return true;
    }
}
