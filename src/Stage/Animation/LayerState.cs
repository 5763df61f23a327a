namespace Zidaz;

/// <summary>Current state of one layer in a running state machine.</summary>
internal sealed class LayerState(MachineLayer layer)
{
    public MachineLayer Layer => layer;

    public float Weight { get; set; } = layer.Weight;

    public MachineState State { get; private set; } = layer.States[0];

    /// <summary>Playhead of the state's clip, or null if there is no such clip.</summary>
    public Playhead? Head { get; private set; }

    /// <summary>Seconds since the state was entered. Continues after the clip has ended.</summary>
    public float Elapsed { get; private set; }

    public float Fade { get; private set; }

    public float FadeLength { get; private set; }

    public float Length => Head?.Clip.Length ?? 0;

    /// <summary>Elapsed time in units of the clip's length.</summary>
    public float NormalizedTime => Length > 0 ? Elapsed / Length : 1;

    /// <summary>True after the first sampling, which displays the initial pose. Time only advances after that.</summary>
    public bool IsShown { get; private set; }

    /// <summary>True if the most recent evaluation of transitions entered this state.</summary>
    public bool IsFresh { get; set; }

    public bool TakeFreshness()
    {
        var was = IsFresh;
        IsFresh = false;
        return was;
    }

    public void Enter(MachineState state, Clip? clip, float fade, float normalizedTime = 0)
    {
        State = state;
        Fade = 0;
        FadeLength = fade;
        IsShown = false;
        Head = clip == null ? null : new Playhead(clip, clip.Name) { Speed = state.Speed };
        Elapsed = normalizedTime * Length;
        if (Head == null)
            return;
        if (normalizedTime > 0)
            Head.Time = Elapsed;
        Head.Play();
    }

    public void Advance(float seconds, List<ClipEvent> passed)
    {
        if (IsShown)
            Elapsed += seconds * State.Speed;
        IsShown = true;
        Fade += seconds;
        Head?.Advance(seconds, State.Loops ? WrapMode.Loop : WrapMode.Clamp, passed);
    }
}
