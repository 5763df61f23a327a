namespace ZVQMiniGames.RetellStory.Storybook;

using DEZidaz.Tween;

/// <summary>Something on a page that moves: it hops and sounds when it is tapped. The voice that reads goes on.</summary>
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
