/*
 * Starts a clip on the actor's SoundChannel and turns the result into a behavior state. OnStart
 * keeps the channel in mSound only if it really plays; Think judges by that field alone, so a
 * failed start goes on reporting FAILED until the next OnStart.
 */
namespace DEZidaz.AI;

/// <summary>Plays a sound: its own clip, or one of the actor's by name.</summary>
public class AIBehavior_PlaySound : AIBehavior
{
    public SoundClip? _AudioClip;
    public string _SoundName = "";
    public bool _PlayOnMobile;
    public bool _WaitForSoundToComplete;
    public bool _StopSoundOnTerminate;
    public SoundSettings _Settings = new();

    private SoundChannel? mSound;

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mSound = null;
        // The behavior's own clip takes precedence over the name.
        var clip = _AudioClip != null ? _AudioClip : inActor._SoundMapper.GetAudioClip(_SoundName);
        // A mobile device without _PlayOnMobile ends in FAILED, just like a missing clip or
        // channel, and the parent behavior sees it so.
        if (clip != null && (_PlayOnMobile || !Platform.IsMobile()) && inActor.Get<SoundChannel>() is { } channel)
        {
            channel.pClip = clip;
            channel.Play(_Settings);
            if (channel.pIsPlaying)
                mSound = channel;
        }
        State =
            mSound == null ? AIBehaviorState.FAILED
            : _WaitForSoundToComplete ? AIBehaviorState.ACTIVE
            : AIBehaviorState.COMPLETED;
    }

    public override AIBehaviorState Think(AIActor inActor) =>
        State =
            mSound == null ? AIBehaviorState.FAILED
            : mSound.pIsPlaying && _WaitForSoundToComplete ? AIBehaviorState.ACTIVE
            : AIBehaviorState.COMPLETED;

    /// <summary>Stays COMPLETED instead of returning to INACTIVE.</summary>
    public override void OnTerminate(AIActor inActor)
    {
        if (_StopSoundOnTerminate && mSound != null)
            mSound.Stop();
        // Drops the channel, so a Think without a new OnStart returns FAILED.
        mSound = null;
        State = AIBehaviorState.COMPLETED;
    }
}
