/*
 * Shows one trophy close up together with its title, progress and voice-over. Show fills in the
 * texts at once, while the model comes through a callback that may run later; until then
 * mPreviewObject is null, and taps and turns have no effect. Update turns the model with the clock
 * and OnDrag with the finger, both through Turn.
 */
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

    private TrophyAnimator? mPreviewObject;
    /// <summary>
    /// ID of the title asked for last, against which an arriving model is checked. If title 3 is
    /// tapped and then title 5, the model of 3 finds 5 here and is destroyed.
    /// </summary>
    private int mShown;

    public void Show(AchievementTitleInfo title)
    {
        pVisible = true;
        if (mPreviewObject != null) Destroy(mPreviewObject.Owner);
        // Must be cleared with the old model, since the callback below takes a filled field as a
        // sign that the model has already arrived.
        mPreviewObject = null;
        mShown = title._ID;
        m_TrophyName.pText = title._TitleText.GetLocalizedString();
        if (_Progress != null) _Progress.pProgress = title.pRelativeLevelProgress;
        if (_TxtProgress != null) _TxtProgress.pText = title.pProgressText;
        SoundChannel.Play(m_TapAnimSfx, "SFX_Pool", false);
        Speech.Say(Library.Load<SoundClip>($"trophy-{title._ID}"));
        new TrophyItemData(title._TrophyRewardItemID).Place(m_PreviewMarker, trophy =>
        {
            // Another one may have been tapped meanwhile, or this one twice.
            if (mShown != title._ID || mPreviewObject != null)
            {
                Destroy(trophy.Owner);
                return;
            }
            mPreviewObject = trophy;
            trophy.PlayAnimation("PetAppear", false, true, false);
        });
    }

    protected override void Update()
    {
        base.Update();
        // Scaled by the time since the last update, so the speed doesn't depend on the frame rate:
        // at 40 degrees a second, 0.05 seconds give 2 degrees.
        Turn(_IdleTurn * Clock.Delta);
    }

    /// <summary>It likes to be touched.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_DragWidget || mPreviewObject == null) return;
        SoundChannel.Play(m_TapAnimSfx, "SFX_Pool", false);
        mPreviewObject.PlayAnimation("TapAnim", true, true, false);
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        // The sign is reversed: 10 units along positive X give -8 degrees at the default speed.
        // The idle turn goes on meanwhile and adds to this.
        if (widget == m_DragWidget) Turn(-eventData.Delta.X * m_RotationSpeed);
    }

    private void Turn(float degrees)
    {
        if (mPreviewObject != null) mPreviewObject.Transform.LocalRotation *= Maths.Turn(0, degrees, 0);
    }
}
