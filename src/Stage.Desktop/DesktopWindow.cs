namespace Zidaz.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

/// <summary>
/// Main window and game loop: runs the ticks at a fixed rate, draws a frame in the last one that is due, and passes
/// input to the game. The game is paused while the window is minimized, and has three seconds to save when it is
/// closed.
/// </summary>
public sealed unsafe class DesktopWindow : IDisposable
{
    private const double SecondsForSaves = 3;

    // Number of frames to draw before a screenshot, because static objects only reach their final quality after some frames.
    private const int FramesBeforeScreenshot = 10;
    private const int LongestCleanupDelay = 30 * Clock.Rate;

    // Scene loads after which memory is freed without waiting for a quiet moment. Each change of place loads two scenes.
    private const int MaxLoadsBeforeCleanup = 6;
    private const string FullScreenKey = "FullScreen";

    private readonly WindowOptions mOptions;
    private readonly Stopwatch mWatch = Stopwatch.StartNew();
    private readonly TickScheduler mScheduler = new();
    private readonly SDL_Window* mWindow;
    private readonly SDL_GLContextState* mContext;
    private readonly ScreenPainter mPainter;
    private readonly WindowEvents mEvents;
    private bool mHasFinishedStartup;
    private bool mIsMinimized;
    private bool mWasFullScreen;
    private double mClosingSince = double.PositiveInfinity;
    private int mTicks;
    private int mLastTick;
    private int mLoadsSinceCleanup;
    private int mCleanupTick = int.MaxValue;
    private readonly LatencyMeter mLatency = new();
    private Profiler? mProfiler;
    private readonly FilmRecorder? mRecorder;
    private readonly DesktopPlatform? mPlatform;
    private readonly WaylandWatchdog? mWatchdog;
    private SoundDevice? mSound;

    /// <summary>Opens the window, plays until the game ends, and closes it.</summary>
    public static void Run(WindowOptions options)
    {
        using var window = new DesktopWindow(options);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var leftAlone = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        window.Play();
    }

    public DesktopWindow(WindowOptions options)
    {
        mOptions = options;
        // Skia looks for the system's fonts before it opens the first one. That can take longer than opening the window.
        _ = Task.Run(() => SKFontManager.Default);
        DesktopPlatform.LimitHeapFragmentation();
        DesktopPlatform.IgnoreX11Errors();
        var isOffscreen = options.IsOffscreen || !HasDisplay;
        if (isOffscreen && !options.IsOffscreen)
            Log.Info("There is no display, so the game runs without a window. Use --shot FILE to save a picture.");
        // Only Linux can render without a display. Elsewhere the window is hidden.
        var isHidden = isOffscreen && !OperatingSystem.IsLinux();
        if (isOffscreen && !isHidden)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // A pen acts as the mouse. If it also counted as a finger, each press would be reported twice.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        // The first click into an inactive window also counts for the game, so that the child needn't click twice.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_APP_NAME, options.Title);
        var flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        Device.FullScreen = mWasFullScreen =
            options.IsFullScreen || !isOffscreen && StoredSettings.GetInt(FullScreenKey) == 1;
        if (mWasFullScreen)
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        if (isHidden)
            flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        Open(options, isOffscreen, flags, out mWindow, out mContext);
        if (mContext == null && OperatingSystem.IsLinux())
        {
            // Old and very small computers lack the required OpenGL version. Linux has a software renderer to fall back on.
            Log.Info(
                $"The graphics card doesn't support OpenGL 3.3, so the software renderer is used: {SDL_GetError()}"
            );
            // An earlier message box may have initialized the video system, too.
            while (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0)
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            _ = SDL_setenv_unsafe("LIBGL_ALWAYS_SOFTWARE", "1", 1);
            _ = SDL_setenv_unsafe("__GLX_VENDOR_LIBRARY_NAME", "mesa", 1);
            Open(options, isOffscreen, flags, out mWindow, out mContext);
            // Restores the environment, so that a browser opened from the game still uses the GPU.
            _ = SDL_unsetenv_unsafe("LIBGL_ALWAYS_SOFTWARE");
            _ = SDL_unsetenv_unsafe("__GLX_VENDOR_LIBRARY_NAME");
        }
        ThrowUnless(mContext != null);
        // Vertical sync (vsync).
        SDL_GL_SetSwapInterval(isOffscreen ? 0 : 1);

        Stage.Headless = IsUnthrottled;
        SoundMixer.HasDevice = !isOffscreen;
        mPainter = new ScreenPainter(name => SDL_GL_GetProcAddress(name), () => SDL_GL_SwapWindow(mWindow))
        {
            Viewport = MeasureViewport(),
        };
        FramePainter.Backend = mPainter;
        TextEdit.SystemClipboard = (() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        if (!isOffscreen)
            PictureChooser.Open = chosen => PictureDialog.Open(mWindow, chosen);
        mEvents = new WindowEvents(mWindow, () => mPainter.Viewport);
        Stage.SceneLoaded += AfterLoading;
        if (!isOffscreen)
        {
            mPlatform = new DesktopPlatform();
            mWatchdog = new WaylandWatchdog(mWindow);
        }
        options.ChangeFacts();
        if (options.Film != null)
            mRecorder = new FilmRecorder(options);
    }

    /// <summary>Opens the window. The context is null if the graphics driver lacks a required feature.</summary>
    private static void Open(
        WindowOptions options,
        bool isOffscreen,
        SDL_WindowFlags flags,
        out SDL_Window* window,
        out SDL_GLContextState* context
    )
    {
        ThrowUnless(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        ThrowUnless(
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE)
        );
        ThrowUnless(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3));
        ThrowUnless(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3));
        ThrowUnless(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8));
        var (width, height) = options.Size ?? (isOffscreen ? (Screen.Width, Screen.Height) : BestSize());
        window = SDL_CreateWindow(options.Title, width, height, flags);
        context = window == null ? null : SDL_GL_CreateContext(window);
    }

    // Ctrl+C, a system shutdown or a closed terminal ends the game like the window's close button, so that it can save.
    private static void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    /// <summary>False on Linux without a desktop, for example over SSH.</summary>
    public static bool HasDisplay =>
        !OperatingSystem.IsLinux()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Runs until the game has ended.</summary>
    public void Play()
    {
        mOptions.Begin?.Invoke();
        mScheduler.Restart(mWatch.Elapsed.TotalSeconds);
        while (!IsOver())
            Step();
    }

    public void Dispose()
    {
        Stage.SceneLoaded -= AfterLoading;
        mSound?.Dispose();
        mWatchdog?.Dispose();
        FramePainter.Backend = null;
        TextEdit.SystemClipboard = null;
        PictureChooser.Open = null;
        Stage.Headless = true;
        mPainter.Dispose();
        SDL_GL_DestroyContext(mContext);
        SDL_DestroyWindow(mWindow);
        if (mSound is not { IsHanging: true })
            SDL_Quit();
    }

    /// <summary>True if only images are recorded, so that game time can run as fast as possible.</summary>
    private bool IsUnthrottled => (mOptions.Shot != null || mOptions.Film != null) && mOptions.Measure == 0;

    /// <summary>A game that is ending continues to run while minimized, so that it can finish saving.</summary>
    private bool IsPaused => mIsMinimized && !Stage.IsClosing;

    /// <summary>One iteration of the game loop: waits for input or the next tick, and runs the ticks that are due.</summary>
    private void Step()
    {
        if (IsPaused)
            mEvents.WaitWhilePaused();
        else
            mEvents.Read(IsUnthrottled ? 0 : mScheduler.TimeUntilNext(mWatch.Elapsed.TotalSeconds));
        HandleEvents(mEvents);
        if (IsPaused)
            return;
        for (var due = IsUnthrottled ? 1 : mScheduler.TakeDueTicks(mWatch.Elapsed.TotalSeconds); due > 0; due--)
        {
            foreach (var touch in mOptions.Touches)
                touch.Report(mTicks);
            mTicks++;
            var left = (int)(mOptions.After * Clock.Rate) - mTicks;
            if (left == 0 && mOptions.Shot is { } file)
                SaveScreenshot(file);
            if (mRecorder?.IsFrameDue(mTicks) == true)
                mPainter.Finished = mRecorder.AddFrame;
            mPainter.IsReady = due == 1 && (left < FramesBeforeScreenshot || !IsUnthrottled);
            var frames = mPainter.FrameCount;
            var start = mWatch.Elapsed;
            Stage.Tick();
            var elapsed = mWatch.Elapsed - start;
            if (Inputs.IsPressed(KeyCode.F11))
                Device.FullScreen = !Device.FullScreen;
            if (mOptions.Measure > 0)
                Measure(elapsed.TotalMilliseconds, frames != mPainter.FrameCount);
        }
        if (mTicks >= mCleanupTick && (mPainter.IsIdle || mTicks >= mCleanupTick + LongestCleanupDelay))
        {
            // Loading scenes leaves much unused memory in the heap, which is returned to the system here. That takes as
            // long as several frames, so it waits until nobody is playing.
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            mPainter.FreeMemory();
            DesktopPlatform.TrimHeap();
            mCleanupTick = int.MaxValue;
            mLoadsSinceCleanup = 0;
        }
        if (!mHasFinishedStartup && mPainter.FrameCount > 0)
            FinishStartup();
        mPlatform?.ApplySettings();
        if (Device.FullScreen == mWasFullScreen)
            return;
        SDL_SetWindowFullscreen(mWindow, mWasFullScreen = Device.FullScreen);
        StoredSettings.Set(FullScreenKey, mWasFullScreen ? 1 : 0);
    }

    /// <summary>Opens the sound device and loads the icon once the first frame has been drawn. Sounds wait for the device.</summary>
    private void FinishStartup()
    {
        mHasFinishedStartup = true;
        if (SoundMixer.HasDevice)
            mSound = new SoundDevice();
        SetIcon();
    }

    private void HandleEvents(WindowEvents events)
    {
        if (events.HasNewSize)
            mPainter.Viewport = MeasureViewport();
        mPainter.HasFocus = events.HasFocus;
        if (events.IsMinimized != mIsMinimized)
        {
            mIsMinimized = events.IsMinimized;
            Stage.NotifyPause(mIsMinimized);
            mSound?.SetPaused(mIsMinimized);
            SoundMixer.SkipPause();
            mScheduler.Restart(mWatch.Elapsed.TotalSeconds);
        }
        if (events.IsClosed)
            Stage.Quit();
    }

    // For a child who keeps moving from place to place, memory is freed right after loading, hidden by the loading screen.
    private void AfterLoading(string scene, bool added) =>
        mCleanupTick =
            ++mLoadsSinceCleanup < MaxLoadsBeforeCleanup ? mTicks + Clock.Rate * 2 : mTicks - LongestCleanupDelay;

    private bool IsOver()
    {
        if (!Stage.IsClosing)
            return false;
        var now = mWatch.Elapsed.TotalSeconds;
        // Some requests that save data are only sent in the tick after the notification.
        if (double.IsPositiveInfinity(mClosingSince))
        {
            mClosingSince = now;
            mLastTick = mTicks + 1;
        }
        return WebRequests.Open == 0 && mTicks >= mLastTick || now > mClosingSince + SecondsForSaves;
    }

    private void SaveScreenshot(string file)
    {
        mPainter.Finished = pixels =>
        {
            File.WriteAllBytes(file, pixels.EncodePng());
            Stage.Quit();
        };
    }

    /// <summary>
    /// Begins after the first second, because code is compiled and assets are uploaded when they are first used, and
    /// after the first search for objects to tap.
    /// </summary>
    private void Measure(double milliseconds, bool hasNewFrame)
    {
        mLatency.Update(hasNewFrame);
        if (mProfiler == null)
        {
            if (mTicks >= Clock.Rate && !mLatency.IsSearching)
                mProfiler = new Profiler();
            return;
        }
        mProfiler.AddTick(milliseconds, hasNewFrame, mPainter.DrawCalls);
        if (mProfiler.TickCount != Math.Max((int)(mOptions.Measure * Clock.Rate), 1))
            return;
        Console.WriteLine($"{mLatency.CreateReport()}\n{mProfiler.CreateReport()}");
        Stage.Quit();
    }

    private Viewport MeasureViewport()
    {
        int width;
        int height;
        SDL_GetWindowSizeInPixels(mWindow, &width, &height);
        return Viewport.Fit(width, height);
    }

    /// <summary>Returns four fifths of the display size, with the aspect ratio of the game.</summary>
    private static (int Width, int Height) BestSize()
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free))
            return (Screen.Width, Screen.Height);
        var area = Viewport.Fit(free.w * 4 / 5, free.h * 4 / 5);
        return (area.Width, area.Height);
    }

    private void SetIcon()
    {
        const float Pixels = 128;
        if (Library.Load<Sprite>(mOptions.Icon) is not { } icon)
            return;
        // The image belongs to the sprite, so only the pixels are borrowed.
        using var pixels = icon.Images.Get(Pixels / icon.Size.Y, exact: true, out _).PeekPixels();
        var surface = SDL_CreateSurfaceFrom(
            pixels.Width,
            pixels.Height,
            SDL_PIXELFORMAT_RGBA32,
            pixels.GetPixels(),
            pixels.RowBytes
        );
        SDL_SetWindowIcon(mWindow, surface);
        SDL_DestroySurface(surface);
    }

    private static void ThrowUnless(bool worked)
    {
        if (!worked)
            throw new GraphicsException($"The window can't open: {SDL_GetError()}");
    }
}
