namespace Zidaz;

using System.Collections.Concurrent;

/// <summary>Moves all playing sounds on and mixes them for the device, if there is one.</summary>
internal static class SoundMixer
{
    private static readonly List<SoundSource> Playing = [];

    /// <summary>Begun by the game, not yet seen by the mixing thread, which alone touches the voices.</summary>
    private static readonly ConcurrentQueue<SoundVoice> Coming = new();
    private static readonly List<SoundVoice> Voices = [];
    private static double mLast;

    static SoundMixer() =>
        Stage.Resetting += () =>
        {
            Playing.Clear();
            mLast = 0;
        };

    /// <summary>Set while a device asks for <see cref="Mix"/>, or will soon.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>More is heard than music and noises that repeat themselves.</summary>
    public static bool IsTelling => Playing.Exists(static source => source is { IsPlaying: true, Loop: false });

    /// <summary>Before anything else in a tick: ends are told between two ticks only.</summary>
    public static void Advance()
    {
        var now = Clock.Real;
        var passed = Math.Max(now - mLast, 0);
        mLast = now;
        if (Playing.Count == 0)
            return;
        var isHeard = IsHeard;
        for (var i = 0; i < Playing.Count; )
        {
            if (Playing[i].Advance(passed, isHeard))
                i++;
            else
                Playing.RemoveAt(i);
        }
    }

    /// <summary>After a rest of the game: what passed meanwhile wasn't played.</summary>
    public static void SkipRest() => mLast = Clock.Real;

    public static void Add(SoundSource source)
    {
        if (!Playing.Contains(source))
            Playing.Add(source);
    }

    public static SoundVoice? Begin(SoundClip clip, double seconds)
    {
        if (!HasDevice || clip.Data == null)
            return null;
        var voice = new SoundVoice(clip.Data, seconds);
        Coming.Enqueue(voice);
        return voice;
    }

    /// <summary>What began for a device that is gone. What still plays begins anew, where it has come to.</summary>
    public static void Forget()
    {
        while (Coming.TryDequeue(out var voice))
            Voices.Add(voice);
        foreach (var voice in Voices)
        {
            voice.IsStopped = true;
            voice.Dispose();
        }
        Voices.Clear();
    }

    /// <summary>Fills a block of interleaved stereo; called by the device's own thread.</summary>
    public static void Mix(Span<float> stereo, int rate)
    {
        stereo.Clear();
        while (Coming.TryDequeue(out var voice))
            Voices.Add(voice);
        for (var i = Voices.Count - 1; i >= 0; i--)
        {
            try
            {
                if (Voices[i].Mix(stereo, rate))
                    continue;
            }
            catch (Exception e)
            {
                // A damaged file: the source still tells its end in time.
                Log.Exception(e);
            }
            Voices[i].Dispose();
            Voices.RemoveAt(i);
        }
        foreach (ref var sample in stereo)
            sample = Math.Clamp(sample, -1, 1);
    }

    /// <summary>Without any listener everything is heard.</summary>
    public static bool IsHeard
    {
        get
        {
            var listeners = SceneIndex.OfKind(typeof(SoundListener));
            foreach (var listener in listeners)
                if (listener.IsActive)
                    return true;
            return listeners.Count == 0;
        }
    }
}
