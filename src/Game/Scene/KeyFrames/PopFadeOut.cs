namespace ZVQMiniGames.TraceMode;

/// <summary>Effect that makes its object swell once more and vanish.</summary>
public class PopFadeOut : PopFade
{
    public PopFadeOut()
    {
        _ScaleKeys = [new AnimScaleKey(new Vector3(1.2f), .2f), new AnimScaleKey(new Vector3(.5f), .3f)];
        _AlphaKeys = [new AnimAlphaKey(1, .2f), new AnimAlphaKey(0, .3f)];
    }
}
