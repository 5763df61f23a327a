/*
 * Shows the chart and turns taps into marks and answers. TallyChartGame drives it by events:
 * OnContentReady builds the rows, StartAttempt selects a row or frees them all for choosing, and
 * ModeOneComplete swaps the buttons for tappable rows. Taps arrive in OnClick, which changes the
 * selected row's count or passes an answer to TallyChartGame.Answer; the resulting event locks the
 * controls if it was right. The selected row and pCurrentMode decide what a tap means.
 */
namespace ZVQMiniGames.TallyChart;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Slate of the tally game: a row for each kind of thing, and the buttons for its marks.</summary>
public class UITallyChart : UI
{
    private const float ShakeTime = .5f;
    private const float ShakeAmount = 8;

    public UIWidget m_BtnAdd;
    public UIWidget m_BtnSubtract;
    public UIWidget m_BtnConfirm;

    /// <summary>Particles that fall when the chart is complete, and their duration in seconds.</summary>
    public UIWidget m_CelebrationParticle;
    public float m_CelebrationParticleDuration = 3;
    public UIMenu m_Menu;
    public TallyChartGame m_TallyChartGame;
    public SoundClip? _MarkSFX;
    public SoundClip? _WipeSFX;

    /// <summary>Marks missing in the selected row; negative if there are too many.</summary>
    public int pDifference => Row == null ? 0 : Row.pQNAUnit!.Answer.CorrectAnswer - Row.pCurrentCount;

    private TallyChartMenuRow? Row => m_Menu.pSelectedWidget as TallyChartMenuRow;

    private UIWidget[] Buttons => [m_BtnAdd, m_BtnSubtract, m_BtnConfirm];

    private bool IsMaking => m_TallyChartGame.pCurrentMode == TallyChartGame.GameModes.ONE;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_TallyChartGame.OnContentReady += SetupTallyChart;
        m_TallyChartGame.StartAttempt += OnStartAttempt;
        m_TallyChartGame.ModeOneComplete += OnModeOneComplete;
        m_TallyChartGame.AnswerVerificationDone += OnAnswerVerificationDone;
        // Nothing can be tapped until StartAttempt brings the first question.
        ChangeUIElementsState(WidgetState.DISABLED);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_TallyChartGame.OnContentReady -= SetupTallyChart;
        m_TallyChartGame.StartAttempt -= OnStartAttempt;
        m_TallyChartGame.ModeOneComplete -= OnModeOneComplete;
        m_TallyChartGame.AnswerVerificationDone -= OnAnswerVerificationDone;
    }

    public void SetupTallyChart()
    {
        if (IsMaking)
            SetupModeOne();
        else
            SetupModeTwo();
    }

    public void SetupModeOne()
    {
        // Playing again comes through here too, so the old rows have to go and the buttons that
        // mode two has hidden must return.
        m_Menu.ClearChildren();
        foreach (var button in Buttons)
            button.pVisible = true;
        var questions = m_TallyChartGame.Modes[0].QNAUnits;
        // The index serves as the row's name, and mode two depends on it: VerifyModeTwo parses the
        // name, and GameManager uses it to look up the thing.
        for (var i = 0; i < questions.Count; i++)
            CreateMenuRow($"{i}", questions[i]);
    }

    public void CreateMenuRow(string widgetName, TallyChartGame.QNAUnit qna)
    {
        var row = (TallyChartMenuRow)m_Menu.AddWidget(widgetName);
        row.pQNAUnit = qna;
        row.SetQuestionIcon(qna.Question.QuestionImg);
        row.pData = qna.Answer.CorrectAnswer;
        // While the chart is made, the question selects the row, so the rows themselves take no
        // taps.
        row.pState = WidgetState.NOT_INTERACTIVE;
        if (!m_TallyChartGame._ShouldUseDistractor)
            return;
        // The count has to be set before the marks are drawn, because InitializeRowDistractor
        // shows as many as the count says.
        row.pCurrentCount = row.GetAnswerDistractor(qna.Answer.CorrectAnswer);
        row.InitializeRowDistractor();
    }

    public void SetupModeTwo()
    {
        foreach (var row in m_Menu.pChildWidgets)
            row.pState = WidgetState.INTERACTIVE;
        m_Menu.pSelectedWidget = null;
        foreach (var button in Buttons)
            button.pVisible = false;
    }

    /// <summary>Sets the state of the buttons while the chart is made, and of its rows after that.</summary>
    public void ChangeUIElementsState(WidgetState state)
    {
        if (!IsMaking)
            m_Menu.pState = state;
        else
            foreach (var button in Buttons)
                button.pState = state;
    }

    /// <summary>The widget to tap for a right or a wrong answer.</summary>
    public UIWidget? FindMove(bool isRight)
    {
        // A correct answer of 3 matches the row named "2", as answers count from 1 and names from
        // 0.
        if (!IsMaking)
            return m_Menu.pChildWidgets.Find(row =>
                row.pInteractableInHierarchy && m_TallyChartGame.VerifyModeTwo(row.Name) == isRight
            );
        if (!m_BtnConfirm.pInteractableInHierarchy || Row == null)
            return null;
        // With the right number of marks, the mistake is to change it: by Add, or by Subtract if
        // the row is full. With a wrong number, the mistake is to confirm it.
        if (!isRight)
            return pDifference == 0
                ? Row.CurrentCountUpperLimitReached
                    ? m_BtnSubtract
                    : m_BtnAdd
                : m_BtnConfirm;
        return pDifference == 0 ? m_BtnConfirm
            : pDifference > 0 ? m_BtnAdd
            : m_BtnSubtract;
    }

    /// <summary>Shakes the icon of a wrong row. One that was chosen as an answer is then deselected.</summary>
    public void ShowWrong(string row)
    {
        if (m_Menu.FindWidget(row) is not TallyChartMenuRow chosen)
            return;
        Tween.Shake2D(chosen.m_QuestionIcon.Owner, ShakeTime, ShakeAmount, _ =>
        {
            // Checked again when the shake ends, since another row may have been selected by then
            // and must keep its selection.
            if (!IsMaking && m_Menu.pSelectedWidget == chosen)
                m_Menu.pSelectedWidget = null;
        });
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget is TallyChartMenuRow chosen)
        {
            if (!IsMaking)
                m_TallyChartGame.Answer(m_TallyChartGame.VerifyModeTwo(chosen.Name), chosen.Name);
            return;
        }
        // The three buttons act on the selected row, and ChangeTallyCount relies on there being
        // one.
        if (Row == null)
            return;
        if (widget == m_BtnAdd)
            ChangeTallyCount(true);
        else if (widget == m_BtnSubtract)
            ChangeTallyCount(false);
        else if (widget == m_BtnConfirm)
            m_TallyChartGame.Answer(pDifference == 0, $"{Row.pCurrentCount}");
    }

    public void ChangeTallyCount(bool add)
    {
        Row!.UpdateCurrentCount(add);
        Effects.Play(add ? _MarkSFX : _WipeSFX);
        UpdateButtons();
    }

    /// <summary>
    /// Disables Subtract on an empty row and Add on a full one. Needs a selected row and must run
    /// after each change of its count.
    /// </summary>
    private void UpdateButtons()
    {
        m_BtnSubtract.pState = Row!.CurrentCountLowerLimitReached ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        m_BtnAdd.pState = Row.CurrentCountUpperLimitReached ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    private void OnStartAttempt(int question)
    {
        // The order matters: all buttons are enabled first, then the row is selected, and
        // UpdateButtons finally disables the one that this row can't use. TallyChartGame.Ask has
        // set the mode before raising the event.
        ChangeUIElementsState(WidgetState.INTERACTIVE);
        m_Menu.pSelectedWidget = IsMaking ? m_Menu.GetWidgetAt(question) : null;
        if (IsMaking)
            UpdateButtons();
    }

    /// <summary>Locks the controls after a right answer.</summary>
    private void OnAnswerVerificationDone(
        bool isCorrect,
        TallyChartGame.GameModes mode,
        string answerID,
        string answerInput
    )
    {
        // After a wrong answer the controls stay usable for another try; after a right one they
        // are locked until the next StartAttempt.
        if (isCorrect)
            ChangeUIElementsState(IsMaking ? WidgetState.DISABLED : WidgetState.NOT_INTERACTIVE);
    }

    private void OnModeOneComplete()
    {
        StartRoutine(PlayParticle());
        SetupModeTwo();
    }

    private IEnumerator PlayParticle()
    {
        m_CelebrationParticle.Owner.Active = m_CelebrationParticle.pVisible = true;
        // The event is raised just before GameManager starts the speech, so a frame must pass or
        // the wait below would find nothing being said and end at once.
        yield return null;
        yield return Wait.While(() => Speech.IsSaying(m_TallyChartGame.m_ModeOneCompleteVO._Clips));
        // Counted from the end of the completion speech, so the particles stay for its length plus
        // this duration.
        yield return Wait.Seconds(m_CelebrationParticleDuration);
        m_CelebrationParticle.Owner.Active = m_CelebrationParticle.pVisible = false;
    }
}
