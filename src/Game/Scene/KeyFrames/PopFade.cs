/*
 * Runs two routines side by side, one for the scale and one for the alpha. Each walks through its
 * own keys, starts the tweens of a key and waits for its duration before the next. The end isn't
 * reported by the routines but by a delayed call to OnComplete.
 */
namespace ZVQMiniGames.TraceMode;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Base class of effects that scale their object and fade everything in it, each in steps.</summary>
public abstract class PopFade : GUIBehaviourAnim
{
    public AnimScaleKey[] _ScaleKeys = [];
    public AnimAlphaKey[] _AlphaKeys = [];

    public override void StartAnim()
    {
        StartRoutine(Scale());
        StartRoutine(Fade());
        // The longer track decides: scale keys of .3 and .2 s beside an alpha key of .3 s complete
        // after .5 s.
        CallLater(
            nameof(OnComplete),
            Math.Max(_ScaleKeys.Sum(key => key._Duration), _AlphaKeys.Sum(key => key._Duration))
        );
    }

    private IEnumerator Scale()
    {
        foreach (var key in _ScaleKeys)
        {
            Tween.ScaleTo(Owner, Transform.LocalScale, key._ScaleValue, new TweenParam(key._Duration));
            yield return Wait.Seconds(key._Duration);
        }
    }

    private IEnumerator Fade()
    {
        foreach (var key in _AlphaKeys)
        {
            // Searched anew for each key, so that every tween starts from the color its graphic
            // has by then.
            foreach (var graphic in Owner.GetAllBelow<Graphic>().Where(graphic => graphic is Image or Text))
                Tween.ColorTo(
                    graphic.Owner,
                    graphic.Color,
                    graphic.Color.WithAlpha(key._AlphaValue),
                    new TweenParam(key._Duration)
                );
            yield return Wait.Seconds(key._Duration);
        }
    }
}
