namespace ZVQMiniGames.PaintBy.Match;

using System.Collections;

/// <summary>Painting tutorial: blinks all labels that wait for a color, then the first pot and the labels of its color.</summary>
public class PaintByTutorialManager : TutorialManager
{
    private const string AnswersStep = "FlashAnswers";
    private const string CluesStep = "FlashClues";
    private const string FlashAnimation = "Flash";

    /// <summary>Duration that stands for blinking until stopped.</summary>
    private const float Endless = -1;

    public PaintByMatchManager m_GameManager;
    public UIMenu m_SwatchMenu;

    /// <summary>In seconds; -1 to blink until the step ends.</summary>
    public float m_BlinkDuration = Endless;
    public float m_BlinkFrequency = .25f;

    private Routine? mBlinking;

    protected override void OnCreate()
    {
        _StepStartedEvent += OnTutorialStepStart;
        _StepEndedEvent += OnTutorialStepEnd;
        base.OnCreate();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _StepStartedEvent -= OnTutorialStepStart;
        _StepEndedEvent -= OnTutorialStepEnd;
    }

    /// <summary>Stops all flashing, however the tutorial has ended.</summary>
    public override void RestoreUI()
    {
        base.RestoreUI();
        foreach (var pot in m_SwatchMenu.pChildWidgets)
            FlashWidget(pot.Owner.GetBelow<UIAnim2D>(), false);
        BlinkAnswers(m_GameManager.pAnswerWidgets, false);
    }

    public void BlinkAnswers(List<UIWidget> labels, bool isOn)
    {
        if (labels.Count == 0)
            return;
        StopRoutine(mBlinking);
        foreach (var label in labels)
            label.pVisible = !isOn;
        mBlinking = isOn ? StartRoutine(BlinkWidget([.. labels], m_BlinkDuration, m_BlinkFrequency)) : null;
    }

    /// <summary>Flashes the selected pot, or else the first one, and the labels of its color.</summary>
    public void FlashClues(bool isOn)
    {
        var pot =
            m_SwatchMenu.pSelectedWidget != null
                ? m_SwatchMenu.pSelectedWidget
                : m_SwatchMenu.pChildWidgets.FirstOrDefault();
        if (pot == null)
            return;
        BlinkAnswers(GetAnswerClues(pot), isOn);
        FlashWidget(pot.Owner.GetBelow<UIAnim2D>(), isOn);
    }

    public List<UIWidget> GetAnswerClues(UIWidget swatch) =>
        m_GameManager.pAnswerWidgets.FindAll(label => label.Name == swatch.Name);

    public void FlashWidget(UIAnim2D? animation, bool isOn)
    {
        if (animation == null)
            return;
        if (isOn)
            animation.Play(FlashAnimation);
        else
            animation.Stop();
    }

    private static IEnumerator BlinkWidget(UIWidget[] labels, float duration, float frequency)
    {
        var end = Clock.Game + duration;
        var isVisible = false;
        while (duration == Endless || Clock.Game < end)
        {
            yield return Wait.Seconds(frequency);
            isVisible = !isVisible;
            foreach (var label in labels)
                if (label != null)
                    label.pVisible = isVisible;
        }
        foreach (var label in labels)
            if (label != null)
                label.pVisible = true;
    }

    private void OnTutorialStepStart(int stepIndex, string stepName)
    {
        if (stepName == AnswersStep)
            BlinkAnswers(m_GameManager.pAnswerWidgets, true);
        else if (stepName == CluesStep)
            FlashClues(true);
    }

    private void OnTutorialStepEnd(int stepIndex, string stepName, bool quit)
    {
        if (stepName == AnswersStep)
            BlinkAnswers(m_GameManager.pAnswerWidgets, false);
        if (stepName == CluesStep)
            FlashClues(false);
    }
}
