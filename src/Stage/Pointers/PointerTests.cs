/*
 * Feeds touches and keys into the input system tick by tick and checks which objects hear what,
 * and in which order. Nested components write the events they receive into one shared list, after
 * the name of their object. Begin resets the stage and that list; a test then places areas or
 * colliders, reports input through Touch, Press or Finger, and compares the list, the result of a
 * hit test or the state of Inputs.
 */
namespace Zidaz.Tests;

/// <summary>Tests of pointer events: who receives them, in which order, and what the hit test finds.</summary>
public class PointerTests
{
    /// <summary>
    /// Shared by all nested components and tests of the class, so the tests must not run side by
    /// side.
    /// </summary>
    private static readonly List<string> Heard = [];

    private sealed class Button : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        public void OnPointerEnter(PointerEvent e) => Heard.Add($"{Name} enter");

        public void OnPointerExit(PointerEvent e) => Heard.Add($"{Name} exit");

        public void OnPointerDown(PointerEvent e) => Heard.Add($"{Name} down");

        public void OnPointerUp(PointerEvent e) => Heard.Add($"{Name} up");

        public void OnPointerClick(PointerEvent e) => Heard.Add($"{Name} click");
    }

    private sealed class Carrier : Component, IBeginDrag, IDrag, IEndDrag
    {
        public void OnBeginDrag(PointerEvent e) => Heard.Add($"{Name} begin");

        public void OnDrag(PointerEvent e) => Heard.Add($"{Name} drag {e.Delta.X}");

        public void OnEndDrag(PointerEvent e) => Heard.Add($"{Name} end");
    }

    private sealed class Basket : Component, IDrop
    {
        /// <summary>
        /// Dragged can't be null here: a drop is only dispatched during a drag, and Lift clears the
        /// property afterwards.
        /// </summary>
        public void OnDrop(PointerEvent e) => Heard.Add($"{Name} drop {e.Dragged!.Name}");
    }

    private SceneObject mCanvas = null!;

    [SetUp]
    public void Begin()
    {
        // A test may end with a finger still down. Pointers drops its tracks when the stage
        // resets, so none carries over.
        Stage.Reset();
        Heard.Clear();
        mCanvas = Shots.Canvas().Owner;
    }

    [Test]
    public void ATapIsHeardByTheNearestWhoHandlesIt()
    {
        var area = Area(mCanvas, "Button", 100, 100, 200, 100);
        area.Owner.Add<Button>();
        // The label covers 120 to 180 both ways, so the finger hits it and not the button. It has
        // no handlers, so the events go to its parent.
        Area(area.Owner, "Label", 20, 20, 60, 60);

        Touch(TouchPhase.Began, 150, 550);
        Touch(TouchPhase.Ended, 155, 550);
        Assert.That(
            Heard,
            Is.EqualTo(new[] { "Button enter", "Button down", "Button up", "Button click", "Button exit" })
        );

        Heard.Clear();
        // Up goes to the pressed object wherever the finger is, but a click needs the finger to
        // end over that object. At x 900 it doesn't, so up stays last.
        Touch(TouchPhase.Began, 150, 550);
        Touch(TouchPhase.Moved, 900, 550);
        Assert.That(Heard[^1], Is.EqualTo("Button exit"));
        Touch(TouchPhase.Ended, 900, 550);
        Assert.That(Heard[^1], Is.EqualTo("Button up"));
    }

    [Test]
    public void AnOuterDragTakesOver()
    {
        var list = Area(mCanvas, "List", 100, 100, 400, 400);
        list.Owner.Add<Carrier>();
        Area(list.Owner, "Item", 0, 0, 100, 100).Owner.Add<Button>();
        Area(mCanvas, "Basket", 600, 100, 200, 200).Owner.Add<Basket>();

        Touch(TouchPhase.Began, 150, 550);
        // 10 units are below the threshold of 15, but the position is stored for the next delta.
        Touch(TouchPhase.Moved, 160, 550);
        // 20 units from the press, the drag begins and the item is released without a click. The
        // first drag reports 170 - 160 = 10, not the whole 20.
        Touch(TouchPhase.Moved, 170, 550);
        Touch(TouchPhase.Stationary, 170, 550);
        // The hit test runs before the drag, so the item's exit precedes the drag of 650 - 170 =
        // 480.
        Touch(TouchPhase.Moved, 650, 550);
        Touch(TouchPhase.Ended, 650, 550);
        Assert.That(
            Heard,
            Is.EqualTo(
                new[]
                {
                    "Item enter",
                    "Item down",
                    "List begin",
                    "Item up",
                    "List drag 10",
                    "Item exit",
                    "List drag 480",
                    "Basket drop List",
                    "List end",
                }
            )
        );
    }

    /// <summary>
    /// Up, drag end and exit are dispatched with ends set to true, so they arrive even after the
    /// component was disabled or its object deactivated.
    /// </summary>
    [Test]
    public void TheEndReachesWhatIsGoneFromView([Values] bool canceled)
    {
        var area = Area(mCanvas, "Tile", 100, 100, 200, 100);
        area.Owner.Add<Button>();
        area.Owner.Add<Carrier>();
        Touch(TouchPhase.Began, 150, 550);
        Touch(TouchPhase.Moved, 180, 550);
        Heard.Clear();
        if (canceled)
            area.Get<Button>()!.Enabled = false;
        else
            area.Owner.Active = false;
        Touch(canceled ? TouchPhase.Canceled : TouchPhase.Ended, 180, 550);
        // The order differs. A normal release does a hit test first, which no longer finds the
        // tile, so exit comes first. A canceled touch skips the hit test, and exit comes last.
        Assert.That(Heard, Is.EquivalentTo(new[] { "Tile up", "Tile end", "Tile exit" }));
    }

    [Test]
    public void TheTopmostTargetIsHit()
    {
        var low = Area(mCanvas, "Low", 0, 0, 1280, 720);
        var high = Area(mCanvas, "High", 0, 0, 1280, 720);
        // A fully transparent area is still hit; it takes IsTarget to prevent that.
        high.Color = Color.Clear;
        var modal = Shots.Canvas("Modal");
        Area(modal.Owner, "Cover", 0, 0, 1280, 720);

        Assert.That(Hits(), Is.EqualTo("Cover High Low"));
        modal.Order = -1;
        Assert.That(Hits(), Is.EqualTo("High Low Cover"));
        modal.Enabled = false;
        Assert.That(Hits(), Is.EqualTo("High Low"));
        high.IsTarget = false;
        Assert.That(Hits(), Is.EqualTo("Low"));

        // Nothing is hit outside the mask, but a nested canvas with its own sorting order isn't masked.
        var window = Shots.Put<Mask>(mCanvas, 0, 0, 100, 100, "Window");
        var list = Area(window.Owner, "List", 0, 0, 1280, 720);
        Assert.That(Hits(), Is.EqualTo("Low"));
        var inner = list.Owner.Add<Canvas>();
        inner.HasOwnOrder = true;
        Assert.That(Hits(), Is.EqualTo("List Low"));
        low.Owner.Add<CanvasGroup>().IsTarget = false;
        Assert.That(Hits(), Is.EqualTo("List"));
    }

    [Test]
    public void ThingsOfTheSceneAreTappedThroughTheUI()
    {
        new SceneObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -5);
        Box("Crate", 0).Owner.Add<Button>();
        // The trigger is nearer to the camera than the crate, but it handles no pointer events, so
        // the tap passes through it.
        Box("Room", -2).IsTrigger = true;
        var coin = new SceneObject("Coin");
        coin.Transform.Position = new Vector3(0, 0, 3);
        coin.Add<FlatCircleCollider>();

        Touch(TouchPhase.Began, 640, 360);
        Touch(TouchPhase.Ended, 640, 360);
        Assert.That(Heard, Is.EqualTo(new[] { "Crate enter", "Crate down", "Crate up", "Crate click", "Crate exit" }));
        // Unlike a tap, HitAll also lists triggers without handlers, so the room comes first.
        Assert.That(Hits(), Is.EqualTo("Room Crate Coin"));

        // A transparent panel blocks the objects behind it, even without any handlers.
        Heard.Clear();
        Area(mCanvas, "Panel", 0, 0, 1280, 720);
        Touch(TouchPhase.Began, 640, 360);
        Assert.That((Heard.Count, Pointers.IsOverCanvas()), Is.EqualTo((0, true)));

        static BoxCollider Box(string name, float depth)
        {
            var o = new SceneObject(name);
            o.Transform.Position = new Vector3(0, 0, depth);
            return o.Add<BoxCollider>();
        }
    }

    /// <summary>Taps the button of a dialog, which closes it, and then the same place again and again.</summary>
    [TestCase(.1f, 1, ExpectedResult = false)]
    [TestCase(.45f, 1, ExpectedResult = false)]
    [TestCase(.2f, 3, ExpectedResult = false)]
    [TestCase(.6f, 1, ExpectedResult = true)]
    [TestCase(.4f, 3, ExpectedResult = true)]
    public bool AnEagerFingerDoesNotReachWhatAppearsInThePlace(float pause, int more)
    {
        Area(mCanvas, "Below", 100, 100, 200, 100).Owner.Add<Button>();
        var dialog = Area(mCanvas, "Dialog", 100, 100, 200, 100).Owner;
        dialog.Add<Button>();
        var place = new Vector2(150, 550);
        Finger.Press(place);
        Finger.Lift();
        // The finger must be lifted before the dialog goes, because Lift remembers the tapped
        // object and position for the check of later presses.
        dialog.Active = false;
        // Pauses don't simply add up: three of .2 end .6 after the first tap and still don't
        // click, while a single pause of .6 does.
        for (var tap = 0; tap < more; tap++)
        {
            // A tap itself takes three ticks.
            Finger.Ticks((int)MathF.Round(pause * Clock.Rate) - 3);
            Finger.Press(place);
            Finger.Lift();
        }
        // Only the click counts: even an ignored press can raise enter, since the hit test runs
        // before the check.
        return Heard.Contains("Below click");
    }

    [Test]
    public void AQuickFingerReachesTheSameButtonAgainAndItsNeighbor()
    {
        Area(mCanvas, "Button", 100, 100, 50, 50).Owner.Add<Button>();
        Area(mCanvas, "Neighbor", 150, 100, 50, 50).Owner.Add<Button>();
        // The tapped button is still there, so quick taps aren't held back. The neighbor starts at
        // x 150, so 160 hits it.
        foreach (var x in new[] { 140, 140, 160 })
            Finger.Tap(new Vector2(x, 600));
        Assert.That(
            Heard.Where(heard => heard.EndsWith("click", StringComparison.Ordinal)),
            Is.EqualTo(new[] { "Button click", "Button click", "Neighbor click" })
        );
    }

    /// <summary>Simulates holding a tablet with one hand: the other hand emulates the mouse, and lifting the thumb doesn't click anything.</summary>
    [Test]
    public void AThumbThatRestsLeavesThePartOfTheMouseToTheOtherHand()
    {
        Area(mCanvas, "Button", 100, 100, 200, 100).Owner.Add<Button>();
        var thumb = new Vector2(150, 550);
        var finger = new Vector2(900, 300);
        Finger.Press(thumb);
        Assert.That((Inputs.IsMouseHeld(0), Inputs.PointerPosition), Is.EqualTo((true, thumb)));
        Finger.Press(finger, 1);
        Assert.That(Inputs.PointerPosition, Is.EqualTo(thumb), "both came together");
        Finger.Lift(1);

        // Time has to pass here: the second finger only takes over the mouse once the first has
        // rested, not right after its press.
        Finger.Run(1);
        Finger.Press(finger, 1);
        Assert.That((Inputs.IsMousePressed(0), Inputs.PointerPosition), Is.EqualTo((true, finger)));
        Inputs.ReportTouch(1, TouchPhase.Ended, finger);
        Stage.Tick();
        Assert.That(Inputs.IsMouseReleased(0));
        Stage.Tick();
        Assert.That((Inputs.AnyHeld, Inputs.Touches.Count), Is.EqualTo((false, 1)));
        Finger.Lift();
        // The thumb is lifted over the button it pressed, but HasRested suppresses the click.
        Assert.That(Heard, Is.EqualTo(new[] { "Button enter", "Button down", "Button up", "Button exit" }));

        // A resting finger that moves becomes active again; on its own it counts as busy only for a while.
        Finger.Press(thumb);
        Finger.Run(1);
        Finger.Press(finger, 1);
        Finger.Lift(1);
        Finger.Move(new Vector2(300, 550));
        Assert.That((Inputs.AnyHeld, Inputs.AnyBusy), Is.EqualTo((true, true)));
        Finger.Run(5);
        Assert.That((Inputs.AnyHeld, Inputs.AnyBusy), Is.EqualTo((true, false)));
    }

    [Test]
    public void TouchesAreNumberedAndCounted()
    {
        // Touch 70 begins and ends before the same tick. Its end is held back until the next tick,
        // so even so short a tap is seen as pressed first.
        Inputs.ReportTouch(70, TouchPhase.Began, new Vector2(10, 20));
        Inputs.ReportTouch(70, TouchPhase.Ended, new Vector2(10, 20));
        Inputs.ReportTouch(71, TouchPhase.Began, new Vector2(30, 40));
        Stage.Tick();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Inputs.Touches.Select(t => (t.Number, t.Phase)),
                Is.EqualTo(new[] { (0, TouchPhase.Began), (1, TouchPhase.Began) })
            );
            Assert.That(Inputs.IsMousePressed(0));
            Assert.That(Inputs.IsMouseHeld(0));
            Assert.That(Inputs.PointerPosition, Is.EqualTo(new Vector2(10, 20)));
        }
        Stage.Tick();
        Assert.That(Inputs.Touches.Select(t => t.Phase), Is.EqualTo(new[] { TouchPhase.Ended, TouchPhase.Stationary }));
        Assert.That((Inputs.IsMouseReleased(0), Inputs.IsMouseHeld(0)), Is.EqualTo((true, false)));

        // Number 0 is free again and goes to this touch. Only 5 units from the first tap, it
        // counts as the second one.
        Inputs.ReportTouch(72, TouchPhase.Began, new Vector2(15, 20));
        Stage.Tick();
        Assert.That(Inputs.Touches.Select(t => (t.Number, t.TapCount)), Is.EqualTo(new[] { (0, 2), (1, 1) }));
        Inputs.UseUp();
        Assert.That((Inputs.IsMousePressed(0), Inputs.Touches.Count), Is.EqualTo((false, 2)));

        // Alt adds a second touch, mirrored at the center of the screen, to test pinching with a mouse.
        Inputs.ReportTouch(-1, TouchPhase.Began, new Vector2(600, 300));
        Stage.Tick();
        Press(KeyCode.LeftAlt);
        // The mirrored point follows from a screen of 1280 by 720: 1280 - 600 = 680 and 720 - 300
        // = 420.
        Assert.That(
            Inputs.Touches[^1],
            Is.EqualTo(new Touch(3, new Vector2(680, 420), default, Clock.RealDelta, 1, TouchPhase.Began))
        );
    }

    [Test]
    public void KeysSteerButNotWhileWriting()
    {
        Inputs.Axes["Horizontal"] = ([KeyCode.Left, KeyCode.A], [KeyCode.Right, KeyCode.D]);
        Inputs.Buttons["Jump"] = [KeyCode.Space];
        Press(KeyCode.D);
        Press(KeyCode.Space);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Inputs.GetAxis("Horizontal"), Is.EqualTo(1f));
            Assert.That(Inputs.GetAxis("Depth"), Is.EqualTo(0f));
            Assert.That(Inputs.IsButtonPressed("Jump"));
            // D went down one tick before Space, so it is still held but no longer pressed. Case
            // matters in "Jump".
            Assert.That(Inputs.IsButtonPressed("d"), Is.False);
            Assert.That((Inputs.IsButtonHeld("d"), Inputs.IsButtonHeld("jump")), Is.EqualTo((true, false)));
        }

        var field = Shots.Put<TextField>(mCanvas, 0, 0, 100, 40);
        field.OnPointerClick(new PointerEvent());
        Press(KeyCode.A);
        // D is still down and keeps the axis at 1, while the new A belongs to the text field and
        // doesn't steer the other way.
        Assert.That((Inputs.GetAxis("Horizontal"), Inputs.IsPressed(KeyCode.A)), Is.EqualTo((1f, false)));
        foreach (var key in new[] { KeyCode.Tab, KeyCode.F11 })
        {
            Press(key);
            Assert.That(Inputs.IsPressed(key));
        }

        // The press that ends the writing is used up, and so is its release. Only the next one
        // gets through.
        Press(KeyCode.Escape);
        Assert.That((field.IsEditing, Inputs.IsPressed(KeyCode.Escape)), Is.EqualTo((false, false)));
        Inputs.ReportKey(KeyCode.Escape, false);
        Stage.Tick();
        Assert.That(Inputs.IsReleased(KeyCode.Escape), Is.False);
        Press(KeyCode.Escape);
        Assert.That(Inputs.IsPressed(KeyCode.Escape));
    }

    /// <summary>
    /// The key stays down until ReportKey gets false for it, even across later calls.
    /// </summary>
    private static void Press(KeyCode key)
    {
        Inputs.ReportKey(key, true);
        Stage.Tick();
    }

    private static void Touch(TouchPhase phase, float x, float y)
    {
        Inputs.ReportTouch(1, phase, new Vector2(x, y));
        Stage.Tick();
    }

    private static string Hits()
    {
        var hits = new List<PointerHit>();
        Pointers.HitAll(new Vector2(640, 360), hits);
        return string.Join(' ', hits.Select(hit => hit.Object.Name));
    }

    /// <summary>
    /// Here x and y count from the upper left corner of the parent, but touches from the lower left
    /// of the screen. At a height of 720, a touch at y 550 is 170 from the top, inside an area from
    /// 100 to 200.
    /// </summary>
    private static PointerArea Area(SceneObject parent, string name, float x, float y, float width, float height) =>
        Shots.Put<PointerArea>(parent, x, y, width, height, name);
}
