namespace DEZidaz;

/// <summary>Widget for the star of a level; it pulses while the level's reward can be claimed.</summary>
public class ProgressStarWidget : UIWidget
{
    public string m_StartAnimationTrigger = "";
    public string m_StopAnimationTrigger = "";
    public Sprite m_AchievedSprite;

    private Animator? mAnimator;
    private Color mColor = Color.White;

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        mAnimator = Owner.Get<Animator>();
    }

    public virtual void Animate(bool on) => SetTrigger(on ? m_StartAnimationTrigger : m_StopAnimationTrigger);

    public virtual void SetTrigger(string trigger)
    {
        if (mAnimator != null && trigger.Length > 0)
            mAnimator.Trigger(trigger);
    }

    public virtual void SetupColor(Color color) => mColor = color;

    /// <summary>Shows the star as earned.</summary>
    public virtual void SetColor()
    {
        pSprite = m_AchievedSprite;
        pColor = mColor;
    }
}
