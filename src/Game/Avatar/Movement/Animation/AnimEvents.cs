namespace DEZidaz.Avatar;

using System.Collections;

/// <summary>Tells others about moments of the clips that play on its object.</summary>
public class AnimEvents : ZVBehaviour
{
    public AvatarAnimEvent[] _Events = [];

    private Routine? mTelling;

    /// <summary>Hears every request to play something.</summary>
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

    /// <summary>A clip that ends early still tells all its moments.</summary>
    private IEnumerator Tell(AvatarAnimEvent told)
    {
        // The clip itself may begin only after this call.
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

    /// <summary>Seconds into a clip that plays by itself or in a state machine; null when it doesn't.</summary>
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
