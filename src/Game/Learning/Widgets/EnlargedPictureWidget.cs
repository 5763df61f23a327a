namespace ZVQMiniGames;

using DEZidaz.Tween;

/// <summary>Picture that dims the screen behind it while it is enlarged.</summary>
public class EnlargedPictureWidget : UIWidget
{
    private const float FadeTime = .2f;
    private static readonly Color Clear = new(0, 0, 0, 0);
    private static readonly Color Dark = new(0, 0, 0, .5f);

    public SceneObject? m_ExclusiveBackdrop;

    protected override void Start()
    {
        base.Start();
        if (m_ExclusiveBackdrop == null)
            return;
        var image = m_ExclusiveBackdrop.Get<Image>();
        if (image == null)
            image = m_ExclusiveBackdrop.Add<Image>();
        image.Sprite = null;
        image.Color = Dark;
        image.Enabled = true;
        image.IsTarget = true;
        m_ExclusiveBackdrop.Active = false;
    }

    public void SetWidgetExclusive(bool isExclusive)
    {
        var backdrop = m_ExclusiveBackdrop;
        if (backdrop == null)
            return;
        if (isExclusive)
            backdrop.Active = true;
        if (isExclusive)
            Tween.ColorTo(backdrop, Clear, Dark, new TweenParam(FadeTime));
        else
            Tween.ColorTo(backdrop, Dark, Clear, new TweenParam(0, _ => backdrop.Active = false));
    }
}
