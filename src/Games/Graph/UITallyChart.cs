/*
 * Connects the buttons and bars to TallyChart, which holds the answer and checks it. Events from
 * the chart apply the scene's settings for a new mode and prepare its questions. Taps go the other
 * way: add and subtract change the answer through SetTallyCount, while the submit button or a
 * selected bar calls SubmitAnswer. UIGraphing overrides SetTallyCount to redraw the bar too, so
 * changes to the height should go through it.
 */
namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Base class for the screen of the chart, with the buttons for the current bar. Each mode shows some of them.</summary>
public partial class UITallyChart : UI
{
    public GameModeUISetup[] m_GameModeUISetup;
    public UIWidget m_BtnAdd;
    public UIWidget m_BtnSubtract;
    public UIWidget m_BtnSubmit;
    public UIWidget? m_ConfettiParticleWidget;

    /// <summary>The bars.</summary>
    public UIMenu m_UIMenu;
    public TallyChart m_TallyChart;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Events aren't replayed, so this must happen before TallyChart.Begin sets the first mode.
        m_TallyChart.OnQuestionDataReady += DoQuestionSetup;
        m_TallyChart.OnModeChanged += DoUISetup;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Otherwise the chart would keep this screen alive and go on calling it.
        m_TallyChart.OnQuestionDataReady -= DoQuestionSetup;
        m_TallyChart.OnModeChanged -= DoUISetup;
    }

    public virtual void DoUISetup(GameMode mode)
    {
        if (Array.Find(m_GameModeUISetup, setup => setup.m_Mode == mode) is { } found)
            found.DoAction(this);
        else
            ZVDebug.Log("UI setup has not been configured for mode: " + mode);
    }

    public virtual void DoQuestionSetup(List<QuestionUnit> questions)
    {
        if (m_TallyChart.pCurrentMode != GameMode.Tally)
            return;
        HighlightCurrentQuestionWidget();
        UpdateButtonsState();
    }

    /// <summary>
    /// Counts in steps: if whole crates are used and a crate is worth 5, -1 takes away 5.
    /// </summary>
    public virtual void UpdateTallyCount(int val) =>
        SetTallyCount(
            m_TallyChart.pAnswerToSubmit
                + val * (m_TallyChart.pUseMultiplierToUpdateCount ? m_TallyChart.pMultiplier : 1)
        );

    public virtual void HighlightCurrentQuestionWidget() { }

    public void UpdateButtonsState()
    {
        m_BtnAdd.pState = m_TallyChart.HasReachedToMaxAllowedCount() ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        m_BtnSubtract.pState = m_TallyChart.pAnswerToSubmit == 0 ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    public void SetUINonInteractive(bool nonInteractive) =>
        pState = nonInteractive ? WidgetState.DISABLED : WidgetState.INTERACTIVE;

    public void ShowParticle(bool show)
    {
        if (m_ConfettiParticleWidget != null)
            m_ConfettiParticleWidget.Owner.Active = m_ConfettiParticleWidget.pVisible = show;
    }

    /// <summary>Gives the current bar its right height, or selects the right bar.</summary>
    public void ShowCorrectAnswer()
    {
        // Bars are numbered from 1 but indexed from 0, so an answer of 3 selects index 2. Putting
        // the bars in order has no single right bar, and nothing happens there.
        if (m_TallyChart.GetCurrentQuestion() is not { } question)
            return;
        if (m_TallyChart.pCurrentMode == GameMode.Tally)
            SetTallyCount(question._Answer[0]._Value);
        else if (m_TallyChart.pCurrentMode == GameMode.QA)
            m_UIMenu.pSelectedWidget = m_UIMenu.GetWidgetAt(question._Answer[0]._Value - 1);
    }

    public virtual void HideSelectionEffect() => m_UIMenu.pSelectedWidget = null;

    protected virtual void SetTallyCount(int value)
    {
        m_TallyChart.pAnswerToSubmit = value;
        // Must follow the new answer, since the buttons are switched off by comparing it with 0
        // and the maximum.
        UpdateButtonsState();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnAdd)
            UpdateTallyCount(1);
        else if (widget == m_BtnSubtract)
            UpdateTallyCount(-1);
        else if (widget == m_BtnSubmit)
            m_TallyChart.SubmitAnswer();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        // Clearing the selection, as HideSelectionEffect does, must not count as an answer.
        if (widget == null || fromUI != m_UIMenu)
            return;
        base.OnSelected(widget, fromUI);
        // SubmitAnswer reads the stored answer, so UIGraphing stores the bar's number before it
        // calls this method.
        m_TallyChart.SubmitAnswer();
    }
}
