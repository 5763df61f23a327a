namespace DEZidaz.Avatar;

using System.Collections;

/// <summary>Sends messages at certain moments of the clips that play on its object (animation events).</summary>
public class AnimEvents : ZVBehaviour
{
    public AvatarAnimEvent[] _Events = [];

    private Routine? mTelling;

    /// <summary>Called by message with every request for an animation.</summary>
    public void Animate(AvatarAnimation inAnimation)
    {
        if (animation != null && animation.Find(inAnimation.mName) != null)
            StartAnimationEventProcessing(inAnimation.mName);
    }

    public void StartAnimationEventProcessing(string inAnimation)
    {
        if (Array.Find(_Events, one => one._Target != null && one._Animation == inAnimation) is not { } found)
            return;
        StopAnimatingEventProcessing();
        mTelling = StartRoutine(Tell(found));
    }

    public void StopAnimatingEventProcessing() => StopRoutine(mTelling);

    /// <summary>Coroutine that sends the events of a clip. If the clip ends early, the remaining ones are sent at once.</summary>
    private IEnumerator Tell(AvatarAnimEvent told)
    {
        // The clip itself may start only after this call.
        yield return null;
        foreach (var moment in told._Times)
        {
            while (GetTime(told._Animation) < moment._Time)
                yield return null;
            if (told._Target == null)
                continue;
            told.mData = moment;
            told._Target.Send(told._Function, told, required: true);
        }
    }

    /// <summary>
    /// Returns the time in a clip in seconds, whether it plays by itself or in a state machine; null if it isn't playing.
    /// </summary>
    private float? GetTime(string clip)
    {
        if (animation != null && animation.IsPlaying())
            return animation.IsPlaying(clip) ? animation.GetTime(clip) : null;
        if (Get<Animator>() is not { } machine || machine.GetClips() is not [var shown, ..] || shown.Name != clip)
            return null;
        var state = machine.GetState();
        return state.Time * state.Length;
    }
}
