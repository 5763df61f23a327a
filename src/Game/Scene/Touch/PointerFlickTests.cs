/*
 * Draws strokes of a given length and duration and checks that PointerFlick raises OnFlick, with
 * the expected delta, only if a stroke is long and quick enough: 12 pixels miss the threshold of
 * 12.5.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class PointerFlickTests
{
    // On a screen that is 1280 pixels wide, the threshold is 12.5.
    [TestCase(100, 5, true)]
    [TestCase(100, 40, false)]
    [TestCase(12, 5, false)]
    public void OnlyQuickStrokesAreFlicks(float up, int ticks, bool isFlick)
    {
        Stage.Reset();
        Vector2? told = null;
        new SceneObject("Flick").Add<PointerFlick>().OnFlick += (_, _, way) => told = way;
        Finger.Ticks(2);
        Finger.Press(new Vector2(600, 300));
        Finger.Move(new Vector2(600, 300 + up), ticks);
        Finger.Lift();
        Assert.That(told, Is.EqualTo(isFlick ? new Vector2(0, up) : (Vector2?)null));
    }
}
