namespace Zidaz.Desktop;

using SDL;
using static SDL.SDL3;

/// <summary>Lets the stage's sounds be heard. A machine without a sound device plays on in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int Rate = 44100;

    /// <summary>
    /// Frames that are mixed ahead, beside what the device takes at once. While memory is swept, none of the program's threads run, and
    /// the device plays on only with what it already has.
    /// </summary>
    private const int Reserve = Rate / 20;
    private const int FrameSize = 2 * sizeof(float);
    private const int NapsToLook = 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Nap = TimeSpan.FromMilliseconds(15);

    private readonly Task<bool> mOpening;
    private readonly ManualResetEventSlim mIsAwake = new(true);
    private readonly float[] mBlock = new float[1024];
    private volatile bool mIsOver;
    private Thread? mMixing;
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
        {
            mIsAwake.Reset();
            SDL_PauseAudioStreamDevice(mStream);
        }
        else
        {
            SDL_ResumeAudioStreamDevice(mStream);
            mIsAwake.Set();
        }
    }

    public void Dispose()
    {
        SoundMixer.HasDevice = false;
        if (Hangs)
            return;
        mIsOver = true;
        mIsAwake.Set();
        mMixing?.Join();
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
        mStream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (mStream == null)
            return TellSilence();
        mMixing = new Thread(Mix) { IsBackground = true, Name = "Sound" };
        mMixing.Start();
        SDL_ResumeAudioStreamDevice(mStream);
        return true;
    }

    private static bool TellSilence()
    {
        Log.Warn($"There is no sound: {SDL_GetError()}");
        return false;
    }

    private void Mix()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        var bytes = mBlock.Length * sizeof(float);
        var wanted = 0;
        for (var nap = 0; !mIsOver; nap++)
        {
            // Seldom, as the device's thread would have to wait.
            if (nap % NapsToLook == 0)
                wanted = CountWanted() * FrameSize;
            for (var ready = SDL_GetAudioStreamQueued(mStream); ready >= 0 && ready < wanted; ready += bytes)
            {
                SoundMixer.Mix(mBlock, Rate);
                fixed (float* block = mBlock)
                    SDL_PutAudioStreamData(mStream, (nint)block, bytes);
            }
            Thread.Sleep(Nap);
            mIsAwake.Wait();
        }
    }

    /// <summary>In frames; another device may take over at any time.</summary>
    private int CountWanted()
    {
        SDL_AudioSpec format;
        int block;
        return SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(mStream), &format, &block) && format.freq > 0
            ? Reserve + (int)((long)block * Rate / format.freq)
            : Reserve;
    }
}
