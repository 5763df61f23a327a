namespace Zidaz.Tests;

using DEZidaz;
using static Zidaz.Tests.Finger;

/// <summary>Named inputs, their sources and the scenes in which they work; touch gestures.</summary>
public class InputTests
{
    private static readonly List<string> Heard = [];

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
        _ = ZVInput.pInstance;
        Ticks(1);
    }

    [Test]
    public void KeysSteerNamedInputs()
    {
        Assert.That(ZVInput.pInstance.pIsReady);
        Inputs.ReportKey(KeyCode.A, true);
        Ticks(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVInput.GetButtonDown("horizontal"));
            Assert.That(ZVInput.GetAxis("Horizontal"), Is.EqualTo(-4f / 60));
            Assert.That(ZVInput.GetAxisRaw("Horizontal"), Is.EqualTo(-1f));
        }
        Ticks(30);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVInput.GetButtonDown("Horizontal"), Is.False);
            Assert.That(ZVInput.GetButton("Horizontal"));
            Assert.That(ZVInput.GetAxis("Horizontal"), Is.EqualTo(-1f));
        }
        Inputs.ReportKey(KeyCode.A, false);
        Ticks(1);
        Assert.That((ZVInput.GetButtonUp("Horizontal"), ZVInput.GetAxis("Horizontal")), Is.EqualTo((true, 0f)));
        Inputs.ReportKey(KeyCode.G, true);
        Ticks(1);
        Assert.That(ZVInput.GetKeyDown("g"), "without such an input, the key itself");
        Assert.That(ZVInput.GetAxis("g"), Is.Zero);
    }

    [Test]
    public void TheMouseHasAxes()
    {
        Press(new Vector2(600, 300));
        Inputs.ReportWheel(new Vector2(0, 2), new Vector2(630, 280));
        Move(new Vector2(630, 280), 1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVInput.GetAxisRaw("Mouse X"), Is.EqualTo(30f));
            Assert.That(ZVInput.GetAxisRaw("Mouse Y"), Is.EqualTo(-20f));
            Assert.That(ZVInput.GetAxisRaw("Mouse ScrollWheel"), Is.EqualTo(2f));
        }
        Lift();
    }

    [Test]
    public void TheFirstActiveSourceWinsAndRulesSwitchSourcesOff()
    {
        ZVInput.AddInput("Fly", 0);
        ZVInput.AddModifier(0, 1, InputType.KEYBOARD, KeyCode.F, Axis.NONE, TouchID.NONE, 60);
        ZVInput.AddModifier(0, 5, InputType.KEYBOARD, KeyCode.G, Axis.NONE, TouchID.NONE, 300);
        ZVInput.AddModifier(0, 1, InputType.TOUCH, KeyCode.None, Axis.NONE, TouchID.SWIPE_UP, 60);
        Inputs.ReportKey(KeyCode.G, true);
        Ticks(1);
        Assert.That(ZVInput.GetValue("Fly"), Is.EqualTo(5));
        Inputs.ReportKey(KeyCode.F, true);
        Ticks(1);
        Assert.That(ZVInput.GetValue("Fly"), Is.EqualTo(1));

        ZVInput.pInstance.EnableInputType("Fly", InputType.KEYBOARD, false);
        Ticks(1);
        Assert.That(ZVInput.GetButton("Fly"), Is.False);
        Assert.That(ZVInput.pInstance.GetInputTypeState("Fly", InputType.TOUCH));
        Press(new Vector2(600, 300));
        Move(new Vector2(600, 500), 3);
        Lift();
        Assert.That(ZVInput.GetButton("Fly"), "a swipe counts for a moment");
        Ticks(14);
        Assert.That(ZVInput.GetButton("Fly"), Is.False);
    }

    [TestCase(GroupType.INCLUDE, "Map;Pets", "Pets", true)]
    [TestCase(GroupType.INCLUDE, "Map;Pets", "Beach", false)]
    [TestCase(GroupType.EXCLUDE, "Map;Pets", "Pets", false)]
    [TestCase(GroupType.EXCLUDE, "Map;Pets", "Beach", true)]
    [TestCase(GroupType.INCLUDE, "", "Beach", true)]
    public void ScenesDecideWhereAnInputWorks(GroupType type, string scenes, string level, bool works)
    {
        var input = new GameInput("Jump", 0);
        input.SetScenes(
            new SceneConfig { _GroupType = type, _Scenes = scenes.Split(';', StringSplitOptions.RemoveEmptyEntries) }
        );
        input.Validate(level);
        Assert.That(input.GetInputTypeState(InputType.KEYBOARD), Is.EqualTo(works));
    }

    [TestCase(GroupType.EXCLUDE, Platform.PlatformType.Android, false, true)]
    [TestCase(GroupType.EXCLUDE, Platform.PlatformType.iOS, true, true)]
    [TestCase(GroupType.INCLUDE, Platform.PlatformType.Android, true, false)]
    public void PlatformsExcludeKindsOfSources(GroupType type, Platform.PlatformType platform, bool touch, bool keys)
    {
        var input = new GameInput("Jump", 0);
        input.SetPlatforms(
            new PlatformConfig
            {
                _GroupType = type,
                _InputTypePlatformMap = [new() { _InputType = InputType.TOUCH, _Platforms = [platform] }],
            }
        );
        input.Validate("Map");
        input.EnableInputType(InputType.ALL);
        Assert.That(input.GetInputTypeState(InputType.TOUCH), Is.EqualTo(touch));
        Assert.That(input.GetInputTypeState(InputType.KEYBOARD), Is.EqualTo(keys));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void OnlyADragControllerThatIsOnCarriesThings(bool isOn)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var ball = new SceneObject("Ball") { Tag = "Ball" };
        ball.Add<FlatCircleCollider>();
        var controller = new SceneObject("Controller").Add<DragDropController>();
        controller._Camera = camera;
        controller._DragableObjectTag = "Ball";
        controller._LayerMask = LayerMask.Rays;
        Ticks(2);
        controller.Enabled = isOn;
        Press(Place(ball));
        Ticks(2);
        Assert.That(controller.pSelectedObject, Is.SameAs(isOn ? ball : null));
        controller.Enabled = false;
        Assert.That(controller.pSelectedObject == null, "switched off, it lets go");
        Lift();
    }

    [TestCase("Ball")]
    [TestCase("Basket")]
    [TestCase(null)]
    public void ASecondThingCanBeTakenWhileTheFirstIsOnItsWay(string? gone)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var basket = new SceneObject("Basket");
        basket.Transform.Position = new Vector3(0, 3, 0);
        foreach (var (name, x) in new[] { ("Ball", -2), ("Other", 2) })
        {
            var ball = new SceneObject(name) { Tag = "Ball" };
            ball.Add<SphereCollider>();
            ball.Transform.Position = new Vector3(x, 0, 0);
        }
        var controller = new SceneObject("Controller").Add<DragDropController>();
        controller._Is3D = true;
        controller._Camera = camera;
        controller._DragableObjectTag = "Ball";
        controller._LayerMask = LayerMask.Rays;
        controller.pTaps.FindPlace = _ => basket;
        Ticks(2);
        Tap(Place("Ball"));
        StageObject.Destroy(gone == null ? null : Stage.Find(gone));
        Ticks(2);
        Press(Place("Other"));
        Assert.That(controller.pSelectedObject.OrNull()?.Name, Is.EqualTo("Other"));
        if (gone == null)
            Assert.That(Vector2.Distance(Place("Ball"), Place(basket)), Is.LessThan(1), "the first has arrived");
        Lift();
    }

    [Test]
    public void TheBusyGearGoesWithTheFirstWhoHidesIt()
    {
        new SceneObject("Screens").Add<UIManager>();
        UICursorManager.pVisibility = true;
        ZVInput.pInstance.pInputMode = InputMode.TOUCH;
        foreach (
            var busy in new Action<bool>[]
            {
                UICursorManager.ShowExclusiveLoadingGear,
                on => UICursorManager.SetCursor(on ? "Loading" : UICursorManager.DefaultCursor, true),
            }
        )
        {
            busy(true);
            busy(true);
            Ticks(2);
            Assert.That(UI._GlobalExclusiveUI != null, "the screen waits");
            busy(false);
            Ticks(2);
            Assert.That(UI._GlobalExclusiveUI == null, "and is free again");
        }
    }

    [Test]
    public void TheStickSteersWhileItIsHeld()
    {
        ZVInput.pInstance.ShowInputs(true);
        Ticks(2);
        var stick = ZVInput.GetJoystick(JoystickPosition.BOTTOM_LEFT)!;
        var middle = Place("PfJoystick/Stick");
        Press(middle);
        Press(new Vector2(900, 500), finger: 1);
        Move(middle + new Vector2(40, 0), 4);
        Ticks(1);
        Shots.Save("ui-joystick");
        Assert.That((stick.pIsPressed, stick._Position.Y), Is.EqualTo((true, 0f)));
        Assert.That(ZVInput.GetAxis("Horizontal"), Is.EqualTo(MathF.Pow(.5f, 1.75f)).Within(.001f));
        Move(middle + new Vector2(-300, 0), 4);
        Ticks(1);
        Assert.That(ZVInput.GetAxis("Horizontal"), Is.EqualTo(-1f));
        Assert.That(Vector2.Distance(Place("PfJoystick/Stick"), middle), Is.EqualTo(60f));
        Lift();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(stick.pIsPressed, Is.False);
            Assert.That(stick._Position, Is.EqualTo(Vector2.Zero));
            Assert.That(Place("PfJoystick/Stick"), Is.EqualTo(middle));
        }
    }

    [Test]
    public void OnScreenButtonsPressNamedInputs()
    {
        Library.Load<Template>("PfInputButtons")!.Copy();
        Ticks(2);
        Press(Place("PfInputButtons/BtnJump"));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVInput.GetButtonDown("Jump"));
            Assert.That(ZVInput.GetValue("Jump"), Is.EqualTo(1f));
            Assert.That(ZVInput.GetButton("Soar"), Is.False);
        }
        Ticks(1);
        Assert.That((ZVInput.GetButtonDown("Jump"), ZVInput.GetButton("Jump")), Is.EqualTo((false, true)));
        Inputs.ReportTouch(0, TouchPhase.Ended, Place("PfInputButtons/BtnJump"));
        Ticks(1);
        Assert.That((ZVInput.GetButtonUp("Jump"), ZVInput.GetButton("Jump")), Is.EqualTo((true, false)));

        var soar = Stage.Find("PfInputButtons/BtnSoar")!.Get<UIButton>()!;
        Assert.That(soar.pVisible, Is.False);
        ZVInput.pInstance.EnableInputType("Soar", InputType.BUTTONS, true);
        Assert.That(soar.pVisible);
        Ticks(1);
        Shots.Save("ui-input-buttons");
    }

    // Ticks, movement of the finger, and the resulting events, whose y axis points down.
    [TestCase(4, 2, 0, "down, up, tap")]
    [TestCase(9, 4, 0, "down, up")]
    [TestCase(9, 10, 0, "down, up, flick E 10")]
    [TestCase(6, 0, 40, "down, up, flick N 40")]
    [TestCase(6, -40, -40, "down, up, flick SW 56")]
    [TestCase(60, 0, 0, "down, up, end")]
    public void LiftsAreTapsFlicksOrEndsOfDrags(int ticks, float x, float y, string heard)
    {
        Listen();
        Press(new Vector2(300, 300));
        if (x != 0 || y != 0)
            Move(new Vector2(300 + x, 300 + y), 1);
        Ticks(ticks - 2);
        Lift();
        Assert.That(string.Join(", ", Heard.Where(word => !word.StartsWith("start"))), Is.EqualTo(heard));
    }

    [Test]
    public void ADragBeginsLateAndFollowsTheFinger()
    {
        Listen();
        TouchManager.OnDragEvent += (now, before, finger) =>
        {
            Heard.Add($"drag {before.X} {now.X} {now.Y}");
            return true;
        };
        Press(new Vector2(100, 700));
        Ticks(30);
        Move(new Vector2(105, 700), 1);
        Assert.That(Heard, Is.EqualTo(new[] { "down" }));
        Move(new Vector2(110, 700), 1);
        Move(new Vector2(130, 700), 1);
        Lift();
        Assert.That(Heard, Is.EqualTo(new[] { "down", "start 110", "drag 100 130 20", "up", "end" }));
    }

    [Test]
    public void TwoFingersPinchAndTurn()
    {
        Listen();
        TouchManager.OnZoomEvent += (zoomOut, distance) =>
        {
            Heard.Add($"zoom {zoomOut} {distance}");
            return true;
        };
        TouchManager.OnRotateEvent += right =>
        {
            Heard.Add($"turn {right}");
            return true;
        };
        Press(new Vector2(400, 300));
        Press(new Vector2(600, 300), finger: 1);
        Ticks(30);
        Move(new Vector2(620, 300), 1, finger: 1);
        Move(new Vector2(500, 450), 1, finger: 1);
        Assert.That(Heard, Is.EqualTo(new[] { "down", "down", "zoom False -20", "turn False" }));
    }

    [Test]
    public void TouchesKnowWhetherTheyBeganOnAWidget()
    {
        var screen = Shots.Canvas().Owner;
        screen.Add<UIManager>();
        Shots.Put<NonDrawableGraphic>(screen, 0, 0, 200, 200, "Button").Owner.Add<UIWidget>();
        screen.Add<UI>();
        TouchManager.Init();
        Ticks(2);
        Press(new Vector2(100, 600));
        Assert.That(TouchManager.pInstance!.TouchStartedOnUI(0));
        Press(new Vector2(600, 100), finger: 1);
        Assert.That(TouchManager.pInstance.TouchStartedOnUI(1), Is.False);
    }

    [Test]
    public void FurtherTapsOnWhatHasGoneAreOnlyHeardAsDrags()
    {
        Listen();
        var button = Shots.Put<PointerArea>(Shots.Canvas().Owner, 0, 0, 200, 200).Owner;
        button.Add<Selectable>();
        var place = new Vector2(100, 600);
        Tap(place);
        button.Active = false;
        Heard.Clear();
        Tap(place);
        Assert.That(Heard, Is.Empty);
        Press(place);
        Move(place + new Vector2(40, 0));
        Lift();
        Assert.That(Heard.Take(2), Is.EqualTo(new[] { "down", "up" }));
    }

    [Test]
    public void AFingerThatWasThereFirstIsOnlyHeardAsItLeaves()
    {
        Press(new Vector2(100, 600));
        Listen();
        Move(new Vector2(200, 600));
        Lift();
        Assert.That(Heard, Is.EqualTo(new[] { "up" }));
    }

    private static void Listen()
    {
        TouchManager.Init();
        Ticks(1);
        TouchManager.OnFingerDownEvent += (finger, point) => Heard.Add("down");
        TouchManager.OnFingerUpEvent += (finger, point) => Heard.Add("up");
        TouchManager.OnTapEvent += (finger, point) => Heard.Add("tap");
        TouchManager.OnFlickEvent += (finger, point, way, direction, length) =>
            Heard.Add($"flick {(FlickDir)direction} {length}");
        TouchManager.OnDragStartEvent += (point, finger) => Heard.Add($"start {point.X}");
        TouchManager.OnDragEndEvent += (point, finger) => Heard.Add("end");
    }
}
