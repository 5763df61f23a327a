namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>
/// Audio output. Without a device the game continues in silence, and sound starts as soon as a device becomes
/// available. Everything runs on a separate thread, because sound systems can be slow or never respond.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int Rate = 44100;

    /// <summary>
    /// Number of frames to buffer in addition to those that the device requests at once. All threads are suspended
    /// during garbage collection, and the device then plays what is in the buffer.
    /// </summary>
    private const int Reserve = Rate / 20;
    private const int FrameSize = 2 * sizeof(float);
    private const int PollsPerCheck = 20;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan PollInterval = TimeSpan.FromMilliseconds(15);

    private enum Command
    {
        Play,
        Pause,
        End,
    }

    private readonly Thread mThread;
    private readonly AutoResetEvent mHasNewCommand = new(false);
    private readonly float[] mBlock = new float[1024];
    private volatile Command mCommand;

    public SoundDevice()
    {
        if (OperatingSystem.IsLinux())
            KeepAlsa();
        var isTried = new ManualResetEventSlim();
        mThread = new Thread(() => Run(isTried)) { IsBackground = true, Name = "Sound" };
        mThread.Start();
        if (!isTried.Wait(Timeout))
            ReportSilence("the sound system doesn't answer");
    }

    /// <summary>Locked while SDL's audio system starts or shuts down, because reading events at that time crashes.</summary>
    public static Lock Changing { get; } = new();

    /// <summary>True if the sound system still hasn't responded when the game has ended. Shutting down SDL would then block for ever.</summary>
    public bool IsHanging => mThread.IsAlive;

    /// <summary>Pauses or resumes the output. Sounds continue where they were.</summary>
    public void SetPaused(bool isPaused) => Send(isPaused ? Command.Pause : Command.Play);

    public void Dispose()
    {
        Send(Command.End);
        mThread.Join(Timeout);
        SoundMixer.HasDevice = SoundMixer.IsDeviceMissing = false;
    }

    private void Send(Command command)
    {
        mCommand = command;
        mHasNewCommand.Set();
    }

    private void Run(ManualResetEventSlim isTried)
    {
        while (mCommand != Command.End)
        {
            // Initialized again for each attempt, because another sound system may have been started.
            bool hasSystem;
            lock (Changing)
                hasSystem = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            var stream = hasSystem ? Open() : null;
            if (stream == null)
                ReportSilence(SDL_GetError());
            isTried.Set();
            if (stream != null)
                Play(stream);
            if (mCommand != Command.End)
                mHasNewCommand.WaitOne(RetryInterval);
            // Only shut down after the pause: SDL still has to handle the loss of a device when the game thread reads events, and would
            // crash if the device had already been freed.
            if (hasSystem)
                lock (Changing)
                    SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            WaitWhilePaused();
        }
    }

    private void WaitWhilePaused()
    {
        while (mCommand == Command.Pause)
            mHasNewCommand.WaitOne();
    }

    private static SDL_AudioStream* Open()
    {
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Rate,
        };
        return SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
    }

    /// <summary>Plays until the game ends or no device is left. SDL switches between devices by itself.</summary>
    private void Play(SDL_AudioStream* stream)
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        SDL_ResumeAudioStreamDevice(stream);
        var bytes = mBlock.Length * sizeof(float);
        var wanted = 0;
        var played = 0;
        for (var poll = 0; mCommand != Command.End; poll++)
        {
            // Only checked occasionally, because it blocks the device's thread.
            if (poll % PollsPerCheck == 0)
            {
                using var devices = SDL_GetAudioPlaybackDevices();
                if (devices is not { Count: > 0 })
                {
                    ReportSilence("the device is gone");
                    break;
                }
                wanted = CountWanted(stream) * FrameSize;
            }
            var ready = SDL_GetAudioStreamQueued(stream);
            if (ready < wanted)
            {
                ReportSound();
                played = poll;
            }
            else if ((poll - played) * PollInterval > Timeout)
            {
                ReportSilence("the device has stopped");
                break;
            }
            for (; ready < wanted; ready += bytes)
            {
                SoundMixer.Mix(mBlock, Rate);
                fixed (float* block = mBlock)
                    SDL_PutAudioStreamData(stream, (nint)block, bytes);
            }
            Thread.Sleep(PollInterval);
            if (mCommand != Command.Pause)
                continue;
            SDL_PauseAudioStreamDevice(stream);
            WaitWhilePaused();
            SDL_ResumeAudioStreamDevice(stream);
        }
        SDL_DestroyAudioStream(stream);
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_NORMAL);
    }

    /// <summary>
    /// Silences ALSA, which would otherwise print many errors for each attempt without a device. This also keeps the
    /// library loaded, as it leaks the memory of its configuration each time it is unloaded.
    /// </summary>
    private static void KeepAlsa()
    {
        try
        {
            SetAlsaErrorHandler(&Ignore);
        }
        catch (DllNotFoundException) { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static extern int SetAlsaErrorHandler(
        delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler
    );

    private static void ReportSilence(string? reason)
    {
        if (SoundMixer.HasDevice)
            Log.Warn($"There is no sound: {reason}");
        SoundMixer.HasDevice = false;
        SoundMixer.IsDeviceMissing = true;
    }

    private static void ReportSound()
    {
        if (SoundMixer.HasDevice)
            return;
        Log.Info("There is sound again.");
        SoundMixer.DropVoices();
        SoundMixer.HasDevice = true;
        SoundMixer.IsDeviceMissing = false;
    }

    /// <summary>Returns the number of frames to buffer. The device may change at any time.</summary>
    private static int CountWanted(SDL_AudioStream* stream)
    {
        SDL_AudioSpec format;
        int block;
        return SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(stream), &format, &block) && format.freq > 0
            ? Reserve + (int)((long)block * Rate / format.freq)
            : Reserve;
    }
}
