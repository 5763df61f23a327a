namespace Zidaz;

/// <summary>Moves all playing sounds on and mixes them for the device, if there is one.</summary>
internal static class SoundMixer
{
    private static readonly List<SoundSource> Playing = [];
    private static readonly List<SoundSource> Waking = [];
    private static readonly List<SoundVoice> Voices = [];
    private static readonly Lock VoicesLock = new();
    private static double mLast;

    static SoundMixer() => Stage.Resetting += () =>
    {
        Playing.Clear();
        Waking.Clear();
        mLast = 0;
        lock (VoicesLock) Voices.ForEach(voice => voice.IsStopped = true);
    };

    /// <summary>Set while a device asks for <see cref="Mix"/>.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>Before anything else in a tick: ends are told between two ticks only.</summary>
    public static void Advance()
    {
        var now = Clock.Real;
        var passed = Math.Max(now - mLast, 0);
        mLast = now;
        if (Waking.Count > 0)
        {
            foreach (var source in Waking.ToArray())
                if (source != null && source.PlayOnStart) source.Play();
            Waking.Clear();
        }
        if (Playing.Count == 0) return;
        var isHeard = IsHeard();
        for (var i = Playing.Count - 1; i >= 0; i--)
            if (!Playing[i].Advance(passed, isHeard)) Playing.RemoveAt(i);
    }

    /// <summary>After a rest of the game: what passed meanwhile wasn't played.</summary>
    public static void SkipRest() => mLast = Clock.Real;

    public static void Add(SoundSource source)
    {
        if (!Playing.Contains(source)) Playing.Add(source);
    }

    /// <summary>Starts in the next tick, if it still wants to.</summary>
    public static void Wake(SoundSource source) => Waking.Add(source);

    public static SoundVoice? Begin(SoundClip clip, double seconds)
    {
        if (!HasDevice || clip.Data == null) return null;
        var voice = new SoundVoice(clip.Data, seconds);
        lock (VoicesLock) Voices.Add(voice);
        return voice;
    }

    /// <summary>Fills a block of interleaved stereo; called by the device's own thread.</summary>
    public static void Mix(Span<float> stereo, int rate)
    {
        stereo.Clear();
        lock (VoicesLock)
        {
            for (var i = Voices.Count - 1; i >= 0; i--)
            {
                if (Voices[i].Mix(stereo, rate)) continue;
                Voices[i].Dispose();
                Voices.RemoveAt(i);
            }
        }
        foreach (ref var sample in stereo) sample = Math.Clamp(sample, -1, 1);
    }

    private static bool IsHeard()
    {
        var listeners = Stage.FindAll<SoundListener>(inactive: true);
        return listeners.Count == 0 || listeners.Exists(listener => listener.IsActive);
    }
}
