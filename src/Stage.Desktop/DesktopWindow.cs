namespace Zidaz.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>
/// The window of the game. It runs the ticks at their pace, draws a picture in the last of those that are due, and reports
/// what the child does. Minimised, it lets the game rest; closed, it leaves it three seconds for its last saves.
/// </summary>
public sealed unsafe class DesktopWindow : IDisposable
{
    private const double SecondsForSaves = 3;

    // Things that stand still are drawn in their final quality only after some pictures.
    private const int PicturesBeforeShot = 10;
    private const int LatestSweep = 30 * Clock.Rate;

    // Each change of place loads two scenes.
    private const int MostUnswept = 6;
    private const string FullScreenKey = "FullScreen";

    private readonly WindowOptions mOptions;
    private readonly Stopwatch mWatch = Stopwatch.StartNew();
    private readonly Pace mPace = new();
    private readonly SDL_Window* mWindow;
    private readonly SDL_GLContextState* mContext;
    private readonly ScreenPainter mPainter;
    private readonly WindowEvents mEvents;
    private bool mIsComplete;
    private bool mIsResting;
    private bool mWasFullScreen;
    private double mClosing = double.PositiveInfinity;
    private int mTicks;
    private int mLastTick;
    private int mUnswept;
    private int mSweep = int.MaxValue;
    private readonly Waits mWaits = new();
    private Measuring? mMeasuring;
    private readonly FilmMaker? mFilm;
    private readonly Computer? mComputer;
    private readonly LostDesktop? mLostDesktop;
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
        Computer.LimitHoles();
        Computer.OutliveRefusals();
        var isOffscreen = options.IsOffscreen || !HasDisplay;
        if (isOffscreen && !options.IsOffscreen)
            Log.Info("There is no display: the game plays unseen. With --shot FILE it saves a picture.");
        // Only Linux draws without a display; elsewhere nobody sees the window.
        var isHidden = isOffscreen && !OperatingSystem.IsLinux();
        if (isOffscreen && !isHidden)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // A pen counts as the mouse; as a finger, too, it would press twice.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        // Whoever comes back from another window taps once, not twice.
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
            // The graphics chips of old and of very small computers lack a new enough OpenGL. Linux has one that the processor draws with.
            Log.Info($"The processor draws: {SDL_GetError()}");
            // A question that was asked before has begun it, too.
            while (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) != 0)
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            _ = SDL_setenv_unsafe("LIBGL_ALWAYS_SOFTWARE", "1", 1);
            _ = SDL_setenv_unsafe("__GLX_VENDOR_LIBRARY_NAME", "mesa", 1);
            Open(options, isOffscreen, flags, out mWindow, out mContext);
            // A browser that is opened from the game draws as it always does.
            _ = SDL_unsetenv_unsafe("LIBGL_ALWAYS_SOFTWARE");
            _ = SDL_unsetenv_unsafe("__GLX_VENDOR_LIBRARY_NAME");
        }
        Must(mContext != null);
        SDL_GL_SetSwapInterval(isOffscreen ? 0 : 1);

        Stage.Headless = IsHurrying;
        SoundMixer.HasDevice = !isOffscreen;
        mPainter = new ScreenPainter(name => SDL_GL_GetProcAddress(name), () => SDL_GL_SwapWindow(mWindow))
        {
            Area = MeasureArea(),
        };
        Picture.Painter = mPainter;
        TextEdit.SystemClipboard = (() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        if (!isOffscreen)
            PictureChooser.Open = chosen => PictureDialog.Open(mWindow, chosen);
        mEvents = new WindowEvents(mWindow, () => mPainter.Area);
        Stage.SceneLoaded += AfterLoading;
        if (!isOffscreen)
        {
            mComputer = new Computer();
            mLostDesktop = new LostDesktop(mWindow);
        }
        options.ChangeFacts();
        if (options.Film != null)
            mFilm = new FilmMaker(options);
    }

    /// <summary>Gives no context if the graphics driver can't do what the game needs.</summary>
    private static void Open(
        WindowOptions options,
        bool isOffscreen,
        SDL_WindowFlags flags,
        out SDL_Window* window,
        out SDL_GLContextState* context
    )
    {
        Must(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        Must(
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE)
        );
        Must(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3));
        Must(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3));
        Must(SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8));
        var (width, height) = options.Size ?? (isOffscreen ? (Screen.Width, Screen.Height) : BestSize());
        window = SDL_CreateWindow(options.Title, width, height, flags);
        context = window == null ? null : SDL_GL_CreateContext(window);
    }

    // Ctrl+C, the system or the end of its terminal ends the game as a click on the window's cross does, with its last saves.
    private static void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    internal static bool HasDisplay =>
        !OperatingSystem.IsLinux()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Runs until the game has ended.</summary>
    public void Play()
    {
        mOptions.Begin?.Invoke();
        mPace.Restart(mWatch.Elapsed.TotalSeconds);
        while (!IsOver())
            Step();
    }

    public void Dispose()
    {
        Stage.SceneLoaded -= AfterLoading;
        mSound?.Dispose();
        mLostDesktop?.Dispose();
        Picture.Painter = null;
        TextEdit.SystemClipboard = null;
        PictureChooser.Open = null;
        Stage.Headless = true;
        mPainter.Dispose();
        SDL_GL_DestroyContext(mContext);
        SDL_DestroyWindow(mWindow);
        if (mSound is not { Hangs: true })
            SDL_Quit();
    }

    /// <summary>Only pictures are wanted: the game's time needn't wait for the clock.</summary>
    private bool IsHurrying => (mOptions.Shot != null || mOptions.Film != null) && mOptions.Measure == 0;

    /// <summary>A game that ends sends its last saves, minimised or not.</summary>
    private bool Rests => mIsResting && !Stage.IsClosing;

    /// <summary>One round: waits for input or the next tick, then runs the ticks that are due.</summary>
    private void Step()
    {
        if (Rests)
            mEvents.Rest();
        else
            mEvents.Read(IsHurrying ? 0 : mPace.Left(mWatch.Elapsed.TotalSeconds));
        Follow(mEvents);
        if (Rests)
            return;
        for (var due = IsHurrying ? 1 : mPace.Take(mWatch.Elapsed.TotalSeconds); due > 0; due--)
        {
            foreach (var touch in mOptions.Touches)
                touch.Report(mTicks);
            mTicks++;
            var left = (int)(mOptions.After * Clock.Rate) - mTicks;
            if (left == 0 && mOptions.Shot is { } file)
                SaveShot(file);
            if (mFilm?.IsDue(mTicks) == true)
                mPainter.Finished = mFilm.Take;
            mPainter.IsWaiting = due == 1 && (left < PicturesBeforeShot || !IsHurrying);
            var pictures = mPainter.Pictures;
            Stage.Tick();
            if (Inputs.IsPressed(KeyCode.F11))
                Device.FullScreen = !Device.FullScreen;
            if (mOptions.Measure > 0)
                Measure(pictures != mPainter.Pictures);
        }
        if (mTicks >= mSweep && (mPainter.IsCalm || mTicks >= mSweep + LatestSweep))
        {
            // Reading files fills the heap with what nobody needs afterwards; this gives it back to the system. It takes the time of
            // some pictures, so a child that plays comes first.
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            mPainter.FreeMemory();
            Computer.FreeHoles();
            mSweep = int.MaxValue;
            mUnswept = 0;
        }
        if (!mIsComplete && mPainter.Pictures > 0)
            Complete();
        mComputer?.Follow();
        if (Device.FullScreen == mWasFullScreen)
            return;
        SDL_SetWindowFullscreen(mWindow, mWasFullScreen = Device.FullScreen);
        StoredSettings.Set(FullScreenKey, mWasFullScreen ? 1 : 0);
    }

    /// <summary>Opens what takes a moment and what the first picture needn't wait for. Sounds that have begun wait for their device.</summary>
    private void Complete()
    {
        mIsComplete = true;
        if (SoundMixer.HasDevice)
            mSound = new SoundDevice();
        SetIcon();
    }

    private void Follow(WindowEvents news)
    {
        if (news.HasNewSize)
            mPainter.Area = MeasureArea();
        if (news.IsMinimized != mIsResting)
        {
            mIsResting = news.IsMinimized;
            Stage.TellPause(mIsResting);
            mSound?.Rest(mIsResting);
            SoundMixer.SkipRest();
            mPace.Restart(mWatch.Elapsed.TotalSeconds);
        }
        if (news.IsClosed)
            Stage.Quit();
    }

    // Whoever runs from place to place is never calm; the load screen hides the pause then.
    private void AfterLoading(string scene, bool added) =>
        mSweep = ++mUnswept < MostUnswept ? mTicks + Clock.Rate * 2 : mTicks - LatestSweep;

    private bool IsOver()
    {
        if (!Stage.IsClosing)
            return false;
        var now = mWatch.Elapsed.TotalSeconds;
        // Some saves go out only in the tick after the notice.
        if (double.IsPositiveInfinity(mClosing))
        {
            mClosing = now;
            mLastTick = mTicks + 1;
        }
        return WebRequests.Open == 0 && mTicks >= mLastTick || now > mClosing + SecondsForSaves;
    }

    private void SaveShot(string file)
    {
        mPainter.Finished = pixels =>
        {
            File.WriteAllBytes(file, pixels.EncodePng());
            Stage.Quit();
        };
    }

    /// <summary>The first second belongs to the start: things are compiled and copied when they are first used.</summary>
    private void Measure(bool hasPicture)
    {
        mWaits.Follow(hasPicture);
        if (mTicks == Clock.Rate)
            mMeasuring = new Measuring();
        else
            mMeasuring?.Add(hasPicture, mPainter.Calls);
        if (mTicks != (int)((mOptions.Measure + 1) * Clock.Rate))
            return;
        Console.WriteLine($"{mWaits.Tell()}\n{mMeasuring!.Tell()}");
        Stage.Quit();
    }

    private PictureArea MeasureArea()
    {
        int width;
        int height;
        SDL_GetWindowSizeInPixels(mWindow, &width, &height);
        return PictureArea.Fit(width, height);
    }

    /// <summary>Four fifths of the display, in the picture's own shape.</summary>
    private static (int Width, int Height) BestSize()
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free))
            return (Screen.Width, Screen.Height);
        var area = PictureArea.Fit(free.w * 4 / 5, free.h * 4 / 5);
        return (area.Width, area.Height);
    }

    private void SetIcon()
    {
        const float Pixels = 128;
        if (Library.Load<Sprite>(mOptions.Icon) is not { } icon)
            return;
        // The sprite keeps the picture.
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

    private static void Must(bool worked)
    {
        if (!worked)
            throw new InvalidOperationException($"The window can't open: {SDL_GetError()}");
    }
}
