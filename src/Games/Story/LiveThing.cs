namespace ZVQMiniGames.RetellStory.Storybook;

using DEZidaz.Tween;

/// <summary>Animated thing on a page. When tapped, it hops and makes a sound, without interrupting the voice that reads.</summary>
public class LiveThing : Component, ITextureClickable
{
    private const float HopTime = .18f;
    private const float HopSize = 1.25f;

    public SoundClip? _Sound;

    private Vector3 mSize;

    public void OnClick()
    {
        Effects.Play(_Sound);
        Tween.Stop(Owner);
        Tween.ScaleTo(Owner, mSize, mSize * HopSize, new TweenParam(HopTime, true, EaseType.EaseOutQuad));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mSize = Transform.LocalScale;
    }
}
