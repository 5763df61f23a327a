namespace ZVQMiniGames.Concentration.Kite;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Card of the memory game, carried off by a rising kite.</summary>
public class Behavior : BaseBehavior
{
    protected override IEnumerator PlayExitAnim()
    {
        Tween.RotateLocalTo(
            Owner,
            Vector3.Zero,
            new Vector3(0, 0, 14),
            new TweenParam(.4f, true, EaseType.EaseInOutSine)
        );
        return Leave(new Vector3(.25f, 1, 0), .9f, EaseType.EaseInBack);
    }
}
