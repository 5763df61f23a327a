namespace ZVQMiniGames.TraceMode;

using DEZidaz.Tween;

/// <summary>Point of a stroke, with something to collect. It can appear after a delay.</summary>
public class UiTraceLetterMarker : UIWidget
{
    private const float NotScheduled = -1;

    private float mTimer = NotScheduled;
    private SoundClip? mClip;

    public void Show(float timeDelay, SoundClip? clip)
    {
        mTimer = timeDelay;
        mClip = clip;
    }

    public void Hide()
    {
        mTimer = NotScheduled;
        pVisible = false;
    }

    public void ForceLetterMarkerVisible()
    {
        mTimer = NotScheduled;
        pVisible = true;
        if (mClip != null)
            SoundChannel.Play(mClip, Effects.Pool, false);
        Tween.ScaleTo(Owner, Vector3.Zero, Vector3.One, new TweenParam(.25f, EaseType.EaseOutBack));
    }

    protected override void Update()
    {
        base.Update();
        if (mTimer < 0)
            return;
        mTimer -= Clock.Delta;
        if (mTimer < 0)
            ForceLetterMarkerVisible();
    }
}
