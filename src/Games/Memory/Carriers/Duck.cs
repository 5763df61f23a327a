namespace ZVQMiniGames.Concentration.Ducky;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Card of the memory game, carried by a duck that swims away rocking.</summary>
public class Behavior : BaseBehavior
{
    protected override IEnumerator PlayExitAnim()
    {
        Tween.RotateLocalTo(
            Owner,
            new Vector3(0, 0, -7),
            new Vector3(0, 0, 7),
            new TweenParam(.15f, 3, true, EaseType.EaseInOutSine)
        );
        return Leave(Vector3.Normalize(Transform.LocalPosition), .9f, EaseType.EaseInQuad);
    }
}
