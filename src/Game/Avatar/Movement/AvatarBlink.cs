namespace DEZidaz.Avatar;

/// <summary>Makes an avatar blink now and then, by showing the eyelids on its own object.</summary>
public class AvatarBlink : Component
{
    public float _BlinkLength = .1f;

    protected Renderer? mMeshRenderer;
    protected bool mIsBlinking;
    private double mEndBlink;
    private double mNextBlink;

    protected override void OnCreate()
    {
        base.OnCreate();
        mMeshRenderer = Get<MeshRenderer>().OrNull() ?? Get<Renderer>();
    }

    protected override void Update()
    {
        if (mMeshRenderer == null)
            return;
        var now = Clock.Game;
        if (now > mNextBlink)
        {
            mEndBlink = now + _BlinkLength;
            mNextBlink = mEndBlink + Chance.Range(1f, 6f);
            mMeshRenderer.Enabled = mIsBlinking = true;
        }
        else if (now > mEndBlink)
        {
            mMeshRenderer.Enabled = mIsBlinking = false;
            mEndBlink = mNextBlink;
        }
    }
}
