/*
 * Hides the object before the base class plays the keys, which by default enlarge it to 1.2 in .3
 * s, then settle it at 1 in .2 s.
 */
namespace ZVQMiniGames.TraceMode;

/// <summary>Effect that makes its object pop up out of nothing.</summary>
public class PopFadeIn : PopFade
{
    public PopFadeIn()
    {
        _ScaleKeys = [new AnimScaleKey(new Vector3(1.2f), .3f), new AnimScaleKey(Vector3.One, .2f)];
        _AlphaKeys = [new AnimAlphaKey(1, .3f)];
    }

    public override void StartAnim()
    {
        // Without scale keys, nothing would bring the object back from zero.
        if (_ScaleKeys.Length > 0)
            Transform.LocalScale = Vector3.Zero;
        if (_AlphaKeys.Length > 0 && Owner.GetBelow<Image>() is { } image)
            image.Color = image.Color.WithAlpha(0);
        base.StartAnim();
    }
}
