namespace DEZidaz;

/// <summary>Carousel: shows its slides one after another in an endless loop. Screens can jump to a slide by its dot.</summary>
public class UIStepper : UIWidget
{
    public List<StepperData> m_StepperData;

    /// <summary>Time for which a slide is shown, in seconds; 0 stops the automatic change.</summary>
    public float m_ScrollTime = 5;

    private float mScrollTime;
    private int mCurrentStep;

    public List<StepperData> pStepperData => m_StepperData;

    /// <summary>Shows the slide with this index, or the next one if it is negative.</summary>
    public void NextSlide(int step)
    {
        mScrollTime = m_ScrollTime;
        if (m_StepperData.Count == 0)
            return;
        Show(mCurrentStep, false);
        mCurrentStep = (step < 0 ? mCurrentStep + 1 : step) % m_StepperData.Count;
        Show(mCurrentStep, true);
    }

    public int FindStep(UIWidget widget) => m_StepperData.FindIndex(step => step._BtnDot == widget);

    protected override void Start()
    {
        base.Start();
        mScrollTime = m_ScrollTime;
    }

    protected override void Update()
    {
        base.Update();
        if (mScrollTime > 0 && (mScrollTime -= Clock.Delta) < 0)
            NextSlide(-1);
    }

    private void Show(int step, bool show)
    {
        var slide = m_StepperData[step]._Slide;
        if (slide != null)
            slide.Active = show;
    }
}
