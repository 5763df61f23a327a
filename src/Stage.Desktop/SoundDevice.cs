namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>Lets the stage's sounds be heard. A machine without a sound device plays on in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int Rate = 44100;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);
    private static readonly float[] Block = new float[8192];

    private readonly Task<bool> mOpening;
    private SDL_AudioStream* mStream;

    public SoundDevice()
    {
        // A thread of its own: the others may be busy with what the first places need.
        mOpening = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)
            ? Task.Factory.StartNew(
                Open,
                CancellationToken.None,
                TaskCreationOptions.LongRunning,
                TaskScheduler.Default
            )
            : Task.FromResult(TellSilence());
        if (mOpening.Wait(Patience))
        {
            SoundMixer.HasDevice = mOpening.Result;
            return;
        }
        // Some sound systems never answer: the game goes on in silence, and is heard if they do later.
        Log.Warn("The sound system doesn't answer.");
        SoundMixer.HasDevice = false;
        mOpening.ContinueWith(opened => SoundMixer.HasDevice = opened.Result, TaskScheduler.Default);
    }

    /// <summary>The sound system hasn't answered yet. Whoever ends SDL would wait for that.</summary>
    public bool Hangs => !mOpening.IsCompleted;

    /// <summary>Silence while the game rests; afterwards sounds go on where they were.</summary>
    public void Rest(bool isResting)
    {
        if (mStream == null)
            return;
        if (isResting)
            SDL_PauseAudioStreamDevice(mStream);
        else
            SDL_ResumeAudioStreamDevice(mStream);
    }

    public void Dispose()
    {
        SoundMixer.HasDevice = false;
        if (Hangs)
            return;
        if (mStream != null)
            SDL_DestroyAudioStream(mStream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private bool Open()
    {
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Rate,
        };
        mStream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (mStream == null)
            return TellSilence();
        SDL_ResumeAudioStreamDevice(mStream);
        return true;
    }

    private static bool TellSilence()
    {
        Log.Warn($"There is no sound: {SDL_GetError()}");
        return false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint data, SDL_AudioStream* stream, int wanted, int total)
    {
        while (wanted > 0)
        {
            var samples = Math.Min(Math.Max(wanted / sizeof(float) / 2 * 2, 2), Block.Length);
            SoundMixer.Mix(Block.AsSpan(0, samples), Rate);
            fixed (float* block = Block)
                SDL_PutAudioStreamData(stream, (nint)block, samples * sizeof(float));
            wanted -= samples * sizeof(float);
        }
    }
}
