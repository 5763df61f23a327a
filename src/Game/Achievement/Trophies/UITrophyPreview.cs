namespace DEZidaz;

/// <summary>A trophy from near by: it turns, and tells what it is for.</summary>
public class UITrophyPreview : UI
{
    public Transform m_PreviewMarker;
    public UIWidget m_TrophyName, m_DragWidget;
    public UIProgressBar? _Progress;
    public UIWidget? _TxtProgress;
    public SoundClip? m_TapAnimSfx;

    /// <summary>Degrees a second by itself, and for each unit of the finger.</summary>
    public float _IdleTurn = 40, m_RotationSpeed = .8f;

    private SceneObject? mPreviewObject;
    private int mShown;

    public void Show(AchievementTitleInfo title)
    {
        pVisible = true;
        Destroy(mPreviewObject);
        mPreviewObject = null;
        mShown = title._ID;
        m_TrophyName.pText = title._TitleText.GetLocalizedString();
        if (_Progress != null) _Progress.pProgress = title.pRelativeLevelProgress;
        if (_TxtProgress != null) _TxtProgress.pText = title.pProgressText;
        SoundChannel.Play(m_TapAnimSfx, "SFX_Pool", false);
        Speech.Say(Library.Load<SoundClip>($"trophy-{title._ID}"));
        var trophy = new PreviewItemData(title._TrophyRewardItemID);
        trophy.Load(() =>
        {
            // Another one may have been tapped meanwhile.
            if (this == null || mShown != title._ID || trophy.p3DTemplate == null) return;
            mPreviewObject = trophy.p3DTemplate.Owner.Copy(m_PreviewMarker.Owner);
            (mPreviewObject.Transform.LocalPosition, mPreviewObject.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
            Tween.Tween.ScaleTo(mPreviewObject, new Vector3(.1f), Vector3.One, new Tween.TweenParam(.5f, Tween.EaseType.EaseOutBack));
        });
    }

    protected override void Update()
    {
        base.Update();
        Turn(_IdleTurn * Clock.Delta);
    }

    /// <summary>It likes to be touched.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_DragWidget || mPreviewObject == null) return;
        SoundChannel.Play(m_TapAnimSfx, "SFX_Pool", false);
        Tween.Tween.Stop(mPreviewObject);
        Tween.Tween.ScaleTo(mPreviewObject, new Vector3(1.2f, .7f, 1.2f), Vector3.One, new Tween.TweenParam(.7f, Tween.EaseType.EaseOutElastic));
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        if (widget == m_DragWidget) Turn(-eventData.Delta.X * m_RotationSpeed);
    }

    private void Turn(float degrees)
    {
        if (mPreviewObject != null) mPreviewObject.Transform.LocalRotation *= Maths.Turn(0, degrees, 0);
    }
}
