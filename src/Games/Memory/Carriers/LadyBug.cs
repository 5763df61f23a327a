namespace ZVQMiniGames.Concentration.LadyBug;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Card of the memory game, carried by a ladybird that turns once and flies off.</summary>
public class Behavior : BaseBehavior
{
    protected override IEnumerator PlayExitAnim()
    {
        Tween.RotateLocalTo(Owner, Vector3.Zero, new Vector3(0, 0, 360), new TweenParam(.5f, EaseType.EaseInOutQuad));
        yield return Wait.Seconds(.4f);
        yield return Leave(Vector3.Normalize(Transform.LocalPosition), .5f, EaseType.EaseInQuad);
    }
}
