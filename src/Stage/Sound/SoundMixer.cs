namespace Zidaz;

using System.Collections.Concurrent;

/// <summary>Audio mixer: advances all playing sounds and mixes them for the output device, if there is one.</summary>
internal static class SoundMixer
{
    private static readonly List<SoundSource> Playing = [];

    /// <summary>Queue of voices started by the game thread. Only the mixer thread accesses the voices themselves.</summary>
    private static readonly ConcurrentQueue<SoundVoice> Coming = new();
    private static readonly List<SoundVoice> Voices = [];
    private static double mLast;

    static SoundMixer() =>
        Stage.Resetting += () =>
        {
            Playing.Clear();
            mLast = 0;
        };

    /// <summary>True while an audio device calls <see cref="Mix"/>, or is about to.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>True if sound is wanted, but no audio device works.</summary>
    public static bool IsDeviceMissing { get; set; }

    /// <summary>True while a sound that doesn't loop is playing, such as speech.</summary>
    public static bool IsSpeaking => Playing.Exists(static source => source is { IsPlaying: true, Loop: false });

    /// <summary>Advances all sounds at the start of a tick, so that a sound only ever ends between ticks.</summary>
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

    /// <summary>Call after the game was suspended, so that sounds don't skip that time.</summary>
    public static void SkipPause() => mLast = Clock.Real;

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

    /// <summary>Drops all voices after the audio device was lost. Sounds that are still playing restart at their current position.</summary>
    public static void DropVoices()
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

    /// <summary>Fills a buffer with interleaved stereo samples. Called on the thread of the audio device.</summary>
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
                // The file is damaged. Its source still ends at the right time.
                Log.Exception(e);
            }
            Voices[i].Dispose();
            Voices.RemoveAt(i);
        }
        foreach (ref var sample in stereo)
            sample = Math.Clamp(sample, -1, 1);
    }

    /// <summary>True if sounds are audible: there is an active listener, or none at all.</summary>
    public static bool IsHeard
    {
        get
        {
            var listeners = SceneIndex.OfType(typeof(SoundListener));
            foreach (var listener in listeners)
                if (listener.IsActive)
                    return true;
            return listeners.Count == 0;
        }
    }
}
