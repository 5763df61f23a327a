namespace Zidaz;

/// <summary>Where one layer of a running state machine is.</summary>
internal sealed class LayerState(MachineLayer layer)
{
    public MachineLayer Layer => layer;

    public float Weight { get; set; } = layer.Weight;

    public MachineState State { get; private set; } = layer.States[0];

    /// <summary>Null while no such clip exists.</summary>
    public Playhead? Head { get; private set; }

    /// <summary>Seconds since the state was entered: it goes on when the pose stands still.</summary>
    public float Elapsed { get; private set; }

    public float Fade { get; private set; }

    public float FadeLength { get; private set; }

    public float Length => Head?.Clip.Length ?? 0;

    /// <summary>In lengths of the clip.</summary>
    public float NormalizedTime => Length > 0 ? Elapsed / Length : 1;

    /// <summary>The first sampling shows the first pose; time passes from the next one on.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The state was entered by the last transition that was looked for.</summary>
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
