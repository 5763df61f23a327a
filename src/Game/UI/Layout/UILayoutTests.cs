/*
 * Checks that a layout captured against a default holds only what differs, that it survives the
 * way through JSON to a second screen, and that faulty layouts leave a screen unchanged. A further
 * test covers how UISafeArea treats widgets in the lower corners. The layout tests build equal
 * screens with Make, so that differences come only from what a test changes or applies.
 */
namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Capturing layouts and applying them to another screen; safe areas.</summary>
public class UILayoutTests
{
    [SetUp]
    public void Begin() => Stage.Reset();

    [Test]
    public void LayoutsHoldWhatDiffers()
    {
        var screen = Make();
        // Without a default to compare with, all supported components are captured.
        var usual = new UILayout("Usual", screen.Transform, null);
        Assert.That(new UILayout("Same", screen.Transform, usual).SceneObjects, Is.Empty);

        var label = screen.FindChild("Panel/Label")!;
        label.Get<Text>()!.Size = 50;
        label.Rect!.AnchoredPosition = new Vector2(7, -9);
        screen.FindChild("Panel")!.Get<GridLayout>()!.Padding = new Vector4(1, 2, 3, 4);
        var wide = new UILayout("Wide", screen.Transform, usual);
        // The panel differs only in its grid, the label in its Text and its RectTransform. Objects
        // without differences get no entry.
        Assert.That(
            wide.SceneObjects.Select(entry => $"{entry.Hierarchy} {entry.ComponentsJson.Count}"),
            Is.EqualTo(new[] { "Panel 1", "Panel/Label 2" })
        );
        Assert.That(wide.SceneObjects[0].ComponentsJson[0], Does.Contain("\"left\":1").And.Contain("\"x\":100"));

        // A fresh screen still has the usual values, so the new ones can only come from the parsed
        // layout.
        var other = Make();
        UILayout.Parse(wide.ToJson())!.ApplyTo(other);
        label = other.FindChild("Panel/Label")!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(label.Get<Text>()!.Size, Is.EqualTo(50));
            Assert.That(label.Rect!.AnchoredPosition, Is.EqualTo(new Vector2(7, -9)));
            Assert.That(other.FindChild("Panel")!.Get<GridLayout>()!.Padding.W, Is.EqualTo(4f));
        }
    }

    /// <summary>
    /// The first text isn't JSON, so UILayout.Parse returns null. In the second, the path Nowhere
    /// isn't found, the panel has no Text for the record to change, and "broken" makes
    /// UIComponent.Parse return null.
    /// </summary>
    [TestCase("no layout at all")]
    [TestCase(
        """{"SceneObjects":[{"Hierarchy":"Nowhere","ComponentsJson":["{}"]},{"Hierarchy":"Panel","ComponentsJson":["{\"Type\":\"Text\"}","broken"]}]}"""
    )]
    public void FaultyLayoutsChangeNothing(string text)
    {
        var screen = Make();
        var before = new UILayout("", screen.Transform, null).ToJson();
        UILayout.Parse(text)?.ApplyTo(screen);
        Assert.That(new UILayout("", screen.Transform, null).ToJson(), Is.EqualTo(before));
    }

    [TestCase(false, 0)]
    [TestCase(true, 40)]
    public void OnlyTheMiddleOfTheLowerEdgeIsUnsafe(bool cornersMove, float corner)
    {
        var screen = Shots.Canvas().Owner;
        var area = new SceneObject("SafeArea", screen, rect: true);
        area.Rect!.Stretch();
        var small = Corner(area, 100);
        var wide = Corner(area, 600);
        // The child named SafeArea has to exist by now, because OnCreate looks for it.
        var safe = screen.Add<UISafeArea>();
        safe._CanBottomCornerWidgetsMoveUp = cornersMove;
        safe.ApplySafeArea(new Rect(0, 40, 1280, 680));
        Assert.That(area.Rect.AnchorMin.Y, Is.EqualTo(40f / 720));
        // The unsafe strip is 40 high. The widget of width 100 lies outside the middle and is
        // moved back down to 0 unless corners may move up; that of width 600 reaches into the
        // middle and stays at 40.
        Assert.That((small.Position.Y, wide.Position.Y), Is.EqualTo((corner, 40f)).Within(.01f));
    }

    /// <summary>
    /// Anchors and pivot at the lower left make Position the widget's lower left corner, and meet
    /// the conditions of ShiftCorners.
    /// </summary>
    private static RectTransform Corner(SceneObject area, float width)
    {
        var rect = new SceneObject("Corner", area, rect: true).Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.Zero;
        rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(width, 100);
        return rect;
    }

    private static SceneObject Make()
    {
        var screen = Shots.Canvas().Owner;
        var panel = Shots.Put<Image>(screen, 0, 0, 400, 300, "Panel").Owner;
        panel.Add<GridLayout>().Enabled = false;
        Shots.Write(panel, "Hello", 0, 0, 100, 40).Name = "Label";
        return screen;
    }
}
