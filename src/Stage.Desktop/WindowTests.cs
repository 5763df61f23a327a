namespace Zidaz.Tests;

using SDL;
using Zidaz.Desktop;

/// <summary>Tests of the window that need no display.</summary>
public class WindowTests
{
    /// <summary>Closes the window while it is minimized, with a request still to be sent.</summary>
    private sealed class Saver : Component
    {
        public WebRequest? Save { get; private set; }

        protected override void OnPause(bool paused) => Push(SDL_EventType.SDL_EVENT_QUIT);

        protected override void OnQuit() => Save = new WebRequest("http://127.0.0.1:9/", "POST").Send();
    }

    /// <summary>Sends events to the window, each after the game has noticed the one before.</summary>
    private sealed class Sender : Component
    {
        public Queue<SDL_Event> Events { get; } = [];

        public List<string> Noticed { get; } = [];

        public void SendNext() =>
            Push(Events.TryDequeue(out var next) ? next : new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT });

        protected override void Update()
        {
            foreach (var stroke in Inputs.Strokes)
                Notice($"{stroke.Key}");
            foreach (var touch in Inputs.Touches.Where(touch => touch.Phase != TouchPhase.Stationary))
                Notice($"{touch.Phase} at {touch.Position}");
            if (Inputs.Wheel != default)
                Notice($"wheel {Inputs.Wheel.Y}");
        }

        protected override void OnPause(bool paused) => Notice(paused ? "paused" : "resumed");

        private void Notice(string what)
        {
            Noticed.Add(what);
            SendNext();
        }
    }

    private static void Push(SDL_EventType type) => Push(new SDL_Event { type = (uint)type });

    private static unsafe void Push(SDL_Event e) => SDL3.SDL_PushEvent(&e);

    [Test]
    public void AMinimisedGameEndsAfterItsLastSave()
    {
        Stage.Reset();
        using var window = Shots.OpenWindow();
        var saver = new SceneObject("Saver").Add<Saver>();
        Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
        // Wakes up the window if it would otherwise wait for ever.
        using var alarm = new Timer(_ => Push(SDL_EventType.SDL_EVENT_QUIT), null, 5000, 1000);
        window.Play();
        Assert.That(saver.Save!.IsDone);
    }

    [Test]
    public void TheGameNoticesWhatHappensToItsWindow()
    {
        (SDL_Event Event, string Noticed)[] table =
        [
            (Press(SDL_Scancode.SDL_SCANCODE_BACKSPACE), "Backspace"),
            (Press(SDL_Scancode.SDL_SCANCODE_DELETE), "Delete"),
            (TurnWheel(SDL_MouseWheelDirection.SDL_MOUSEWHEEL_NORMAL), "wheel 1"),
            (TurnWheel(SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED), "wheel -1"),
            (PutFinger(.25f, .25f), "Began at <320, 540>"),
            (Happen(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST), "Canceled at <320, 540>"),
            (Happen(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED), "paused"),
            (Happen(SDL_EventType.SDL_EVENT_WINDOW_RESTORED), "resumed"),
        ];
        Stage.Reset();
        using var window = Shots.OpenWindow();
        var sender = new SceneObject("Sender").Add<Sender>();
        foreach (var row in table)
            sender.Events.Enqueue(row.Event);
        sender.SendNext();
        using var alarm = new Timer(_ => Push(SDL_EventType.SDL_EVENT_QUIT), null, 5000, 1000);
        window.Play();
        Assert.That(sender.Noticed, Is.EqualTo(table.Select(row => row.Noticed)));

        static SDL_Event Happen(SDL_EventType type) => new() { type = (uint)type };

        static SDL_Event Press(SDL_Scancode key) =>
            new()
            {
                key = new SDL_KeyboardEvent
                {
                    type = SDL_EventType.SDL_EVENT_KEY_DOWN,
                    scancode = key,
                    down = true,
                },
            };

        static SDL_Event TurnWheel(SDL_MouseWheelDirection direction) =>
            new()
            {
                wheel = new SDL_MouseWheelEvent
                {
                    type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL,
                    y = 1,
                    direction = direction,
                },
            };

        static SDL_Event PutFinger(float x, float y) =>
            new()
            {
                tfinger = new SDL_TouchFingerEvent
                {
                    type = SDL_EventType.SDL_EVENT_FINGER_DOWN,
                    x = x,
                    y = y,
                },
            };
    }

    [Test]
    public void ASpeakerThatComesLaterIsFound()
    {
        Choose(SDL3.SDL_HINT_AUDIO_DRIVER, "none");
        SoundMixer.HasDevice = true;
        using var sound = new SoundDevice();
        Assert.That(SoundMixer.HasDevice, Is.False);
        Choose(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        Assert.That(SpinWait.SpinUntil(() => SoundMixer.HasDevice, 10_000));
    }

    /// <summary>SDL handles the loss when the game reads events, and crashes if the audio system has been shut down by then.</summary>
    [Test]
    [Platform("Linux")]
    public void ALostSpeakerIsReportedBeforeTheAudioSystemEnds()
    {
        // A device that fails at once, because nothing can be written to this file.
        Choose(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        Choose(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, "/dev/full");
        SoundMixer.HasDevice = true;
        using var sound = new SoundDevice();
        Assert.That(SpinWait.SpinUntil(() => SoundMixer.IsDeviceMissing, 10_000));
        // The game is busy for a moment.
        Thread.Sleep(200);
        SDL3.SDL_PumpEvents();
        Assert.That((bool)SDL3.SDL_HasEvent((uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED));
    }

    private static void Choose(ReadOnlySpan<byte> hint, string value) =>
        SDL3.SDL_SetHintWithPriority(
            hint,
            System.Text.Encoding.ASCII.GetBytes(value + '\0'),
            SDL_HintPriority.SDL_HINT_OVERRIDE
        );

    [TestCase("0 .0167 .0333", "1 1 1", TestName = "one tick for each sixtieth")]
    [TestCase("0 .05 .0667", "1 3 1", TestName = "a slow picture is caught up")]
    [TestCase("0 1 1.01 1.03", "1 3 2 1", TestName = "a long delay is forgotten but for three ticks and one")]
    [TestCase(
        "0 .001 .015 .0165",
        "1 0 1 0",
        TestName = "a display that is a little fast gets a tick for each picture"
    )]
    public void TicksKeepTheirPace(string times, string ticks)
    {
        var pace = new TickScheduler();
        pace.Restart(0);
        Assert.That(
            string.Join(' ', times.Split(' ').Select(time => pace.TakeDueTicks(WindowOptions.Number(time)))),
            Is.EqualTo(ticks)
        );
    }

    [TestCase(1280, 720, 0, 0, 1)]
    [TestCase(1920, 1200, 0, 60, 1.5f)]
    [TestCase(2000, 720, 360, 0, 1)]
    public void ThePictureFillsTheMiddleOfTheWindow(int width, int height, int left, int low, float scale)
    {
        var area = Viewport.Fit(width, height);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(area.Left, Is.EqualTo(left));
            Assert.That(area.Low, Is.EqualTo(low));
            Assert.That(area.Scale, Is.EqualTo(scale));
            Assert.That(area.ToScreen(new Vector2(width, height) / 2), Is.EqualTo(new Vector2(640, 360)));
        }
    }

    [Test]
    public void OptionsComeFromTheCommandLine()
    {
        var options = new WindowOptions();
        var others = options.Read([
            "--scene",
            "Village",
            "--shot",
            "a.png",
            "--after",
            "2.5",
            "--tap",
            "640,30@1.5",
            "--drag",
            "0,1-2,3@4",
        ]);
        Assert.That(others, Is.EqualTo(new[] { "--scene", "Village" }));
        Assert.That((options.After, options.IsOffscreen), Is.EqualTo((2.5f, true)));
        var tap = new ScriptedTouch(new Vector2(640, 690), new Vector2(640, 690), 1.5f);
        var drag = new ScriptedTouch(new Vector2(0, 719), new Vector2(2, 717), 4);
        Assert.That(options.Touches, Is.EqualTo(new[] { tap, drag }));
    }

    [TestCase("--after", "needs a value")]
    [TestCase("--after -3", "-3 isn't a valid number")]
    [TestCase("--size big", "big isn't a size")]
    [TestCase("--device Tongue=de-DE", "Tongue=de-DE isn't a property")]
    [TestCase("--tap 640,30", "640,30 isn't a tap")]
    public void AFaultyOptionIsExplained(string arguments, string reason) =>
        Assert.That(
            () => new WindowOptions().Read(arguments.Split(' ')),
            Throws.TypeOf<FormatException>().With.Message.Contains(reason)
        );

    [Test]
    public void PicturesComeSlowlyWhileNobodyPlays()
    {
        Stage.Reset();
        var calm = new FrameThrottle(4);
        int InASecond(Func<bool> isWanted)
        {
            var pictures = 0;
            for (var tick = 0; tick < Clock.Rate; tick++)
            {
                Stage.Tick();
                if (calm.ShouldDrawFrame() & isWanted())
                    pictures++;
            }
            return pictures;
        }
        int All() => InASecond(() => true);
        void Wait() => Enumerable.Range(0, 3).ToList().ForEach(_ => All());

        Assert.That(All(), Is.EqualTo(60));
        Wait();
        Assert.That(All(), Is.EqualTo(15), "nobody plays");
        var lively = new SceneObject("Game").Add<Camera>();
        lively.IsLively = true;
        Wait();
        Assert.That(All(), Is.EqualTo(30), "animals cross the screen");
        lively.IsLively = false;
        FramePainter.LastWidgetMovement = Clock.Tick + Clock.Rate;
        Assert.That(InASecond(() => calm.ShouldDrawWorlds), Is.EqualTo(15), "a hand shows the way");
        FramePainter.LastWidgetMovement = Clock.Tick + Clock.Rate;
        Assert.That(All(), Is.EqualTo(30), "and glides");

        var voice = new SceneObject("Voice").Add<SoundSource>();
        voice.Clip = new SoundClip { Length = 3 };
        voice.Play();
        Wait();
        voice.Play();
        Assert.That(All(), Is.EqualTo(20), "somebody speaks");
        Inputs.ReportTouch(1, TouchPhase.Began, new Vector2(5, 5));
        Assert.That(All(), Is.EqualTo(60), "a child touches the screen");

        Inputs.ReportTouch(1, TouchPhase.Ended, new Vector2(5, 5));
        calm.HasFocus = false;
        Wait();
        Assert.That(All(), Is.EqualTo(5), "a parent works in another window");
        voice.Play();
        Assert.That(All(), Is.EqualTo(20), "somebody speaks all the same");
        calm.HasFocus = true;
        Assert.That(All(), Is.EqualTo(60), "the player is back");
        new SceneObject("Dialog").Add<Canvas>().DimsAll = true;
        Assert.That(InASecond(() => calm.ShouldDrawWorlds), Is.EqualTo(5), "and reads a dialog before the world");
    }
}
