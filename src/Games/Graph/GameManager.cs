namespace ZVQMiniGames.TallyChart.Graphing;

using System.Collections;

/// <summary>
/// Manager of the bar chart game: on a quay, the child piles up a crate for each thing that it counts, then answers questions about the
/// bars.
/// </summary>
public partial class GameManager : QuestionGame
{
    public TallyChart m_TallyChart;
    public UIGraphing m_UITallyChart;

    /// <summary>Said after a mistake if there are more.</summary>
    public SoundClip _MoreVO;

    /// <summary>Said after a mistake if there are fewer.</summary>
    public SoundClip _FewerVO;

    /// <summary>Explains how bars are built.</summary>
    public SoundClip _BuildHelpVO;

    /// <summary>Explains how bars are read.</summary>
    public SoundClip _ReadHelpVO;

    private UserQuestionResponse mUserQuestionResponse = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        m_TallyChart.OnAnswerSubmit += OnAnswerSubmit;
        m_TallyChart.OnWrongAnswer += OnWrongAnswer;
        m_TallyChart.OnBarChosen += OnBarChosen;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_TallyChart.OnAnswerSubmit -= OnAnswerSubmit;
        m_TallyChart.OnWrongAnswer -= OnWrongAnswer;
        m_TallyChart.OnBarChosen -= OnBarChosen;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mUserQuestionResponse = inQuestionResponse;
        AddOrder(inQuestionResponse.Rounds!);
        SetupQuestions();
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>The first round makes the bars, the next ones ask about them.</summary>
    public override void SetupQuestions()
    {
        var modes = (mUserQuestionResponse.Rounds ?? []).Select(
            (round, index) =>
                new QuestionsPerRound
                {
                    _Mode = (GameMode)(index + 1),
                    _Questions = (round.Questions ?? []).ConvertAll(QuestionUnit.From),
                }
        );
        m_TallyChart._QuestionsData = [new Round { _QuestionsPerRound = [.. modes] }];
        m_TallyChart.Begin();
        m_TallyChart.DisplayQuestions();
        m_UITallyChart.SetUINonInteractive(true);
    }

    /// <summary>Also repeats the question.</summary>
    public override void OnHelp()
    {
        base.OnHelp();
        var help = m_TallyChart.pCurrentMode == GameMode.Tally ? _BuildHelpVO : _ReadHelpVO;
        if (!Speech.IsSaying(help))
            RepeatPromptAfter(help);
    }

    /// <summary>The same for everybody: a child that comes to the end has built all bars.</summary>
    public override int GetScore() => 1;

    public void PlayQuestionPromptVO() => PlayPromptVO();

    /// <summary>Plays the introduction of the current mode, whose end can be waited for.</summary>
    public Wait PlayIntroVO() => Speech.End(m_TallyChart.GetIntroVO()?.Play(Owner) as SoundChannel);

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (
            m_UITallyChart.pState != WidgetState.INTERACTIVE
            || m_TallyChart.GetCurrentQuestion() is not { } question
            || question.pData != mQuestion
        )
            return null;
        if (m_TallyChart.pCurrentMode != GameMode.Tally)
            return
                m_UITallyChart.m_UIMenu.pChildWidgets.Find(bar =>
                    bar.pInteractableInHierarchy && bar.Name == $"{question._Answer[mOrdered]._Value}" == isRight
                )
                    is { } bar
                ? (bar.Owner, null)
                : null;
        var missing = m_TallyChart.GetAnswerCountDifference();
        var button = isRight
            ? missing == 0
                ? m_UITallyChart.m_BtnSubmit
                : missing > 0
                    ? m_UITallyChart.m_BtnAdd
                    : m_UITallyChart.m_BtnSubtract
            : missing != 0
                ? m_UITallyChart.m_BtnSubmit
                : m_TallyChart.HasReachedToMaxAllowedCount()
                    ? m_UITallyChart.m_BtnSubtract
                    : m_UITallyChart.m_BtnAdd;
        return button.pInteractableInHierarchy ? (button.Owner, null) : null;
    }

    /// <summary>
    /// Includes the height of the bar, so that each crate counts as progress, though the next one comes with the same button.
    /// </summary>
    protected override object? FindState() =>
        base.FindState() is { } state ? (state, m_TallyChart.pAnswerToSubmit) : null;

    protected override IEnumerator Ask(Question question)
    {
        var mode = m_TallyChart.pCurrentMode;
        mOrdered = 0;
        ShowQuestion(question);
        m_UITallyChart.HideSelectionEffect();
        m_UITallyChart.SetUINonInteractive(false);
        if (m_TallyChart.pCurrentMode == GameMode.Tally)
        {
            m_UITallyChart.HighlightCurrentQuestionWidget();
            m_UITallyChart.UpdateButtonsState();
        }
        yield return Answered();
        if (m_TallyChart.pCurrentMode != mode)
            yield return PlayIntroVO();
    }

    /// <summary>While a bar is built there is nothing to fade.</summary>
    protected override void FadeWrong()
    {
        if (m_TallyChart.pCurrentMode != GameMode.Tally)
            base.FadeWrong();
    }

    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        if (m_TallyChart.pCurrentMode == GameMode.Sequencing)
        {
            base.Make(move);
            return;
        }
        m_UITallyChart.ShowCorrectAnswer();
        if (m_TallyChart.pCurrentMode == GameMode.Tally)
            m_TallyChart.SubmitAnswer();
    }

    private void OnAnswerSubmit(QuestionUnit question, AnswerUnit answer, string answerInput)
    {
        if (!Take((Answer)answer.pData!))
            return;
        m_UITallyChart.SetUINonInteractive(true);
        if (m_TallyChart.pCurrentMode == GameMode.QA)
            m_UITallyChart.ShowChosen(true);
    }

    private void OnWrongAnswer(int missing)
    {
        var isBuilding = m_TallyChart.pCurrentMode == GameMode.Tally;
        Miss($"{m_TallyChart.pAnswerToSubmit}", isBuilding ? FindHelp(missing) : null);
        m_UITallyChart.ShowChosen(false);
    }

    /// <summary>Says whether there are more or fewer and, after several mistakes, how many.</summary>
    private SoundClip? FindHelp(int missing) =>
        mMisses + 1 >= _MissesBeforeFading ? Library.Load<SoundClip>($"number-{m_TallyChart.pAnswerToSubmit + missing}")
        : missing > 0 ? _MoreVO
        : _FewerVO;
}
