/*
 * Connects the inherited question flow with the tally chart. Loaded rounds become the modes of
 * TallyChartGame, whose Begin lets UITallyChart build its rows. Ask then handles one question: it
 * sets the mode and index there, fills the rack while the chart is being made, and waits for the
 * answer. Taps come back through AnswerVerificationDone, whose handler here turns them into Take
 * or Miss. Round 0 makes the chart and round 1 asks about it.
 */
namespace ZVQMiniGames.TallyChart;

using System.Collections;

/// <summary>
/// Tally: the child counts what the boats have brought, with a tally mark for each thing, and then answers questions about its chart.
/// </summary>
public class GameManager : QuestionGame
{
    private const float StepTime = .3f;

    public TallyChartGame m_TallyChartGame;
    public UITallyChart m_UITallyChart;
    public Cargo _Cargo;
    public AudioSequencer m_ModeOneHelpVO = Voice();
    public AudioSequencer m_ModeTwoHelpVO = Voice();

    private UserQuestionResponse mUserQuestionResponse = new();

    private bool IsMaking => m_TallyChartGame.pCurrentMode == TallyChartGame.GameModes.ONE;

    protected override void Start()
    {
        m_TallyChartGame.AnswerVerificationDone += OnAnswerVerificationDone;
        base.Start();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_TallyChartGame.AnswerVerificationDone -= OnAnswerVerificationDone;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mUserQuestionResponse = inQuestionResponse;
        SetupQuestions();
        base.OnContentLoaded(inQuestionResponse);
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        // Modes defined in the scene take precedence. ConvertAll keeps the order, so a converted
        // question has the same index as in the loaded rounds, which Ask relies on.
        if (m_TallyChartGame.Modes.Count == 0)
            m_TallyChartGame.Modes = (mUserQuestionResponse.Rounds ?? []).ConvertAll(
                round => new TallyChartGame.RoundUnit
                {
                    QNAUnits = (round.Questions ?? []).ConvertAll(TallyChartGame.QNAUnit.From),
                }
            );
        // Must be set before Begin, which raises OnContentReady at once: the rows read this flag
        // while they are created.
        m_TallyChartGame._ShouldUseDistractor =
            GameLevels.Get("Tally", nameof(TallyChartGame._ShouldUseDistractor)) == "true";
        m_TallyChartGame.Begin();
    }

    public override void OnPlayAgain()
    {
        // SetupQuestions converts the rounds only if this list is empty, and the chart is set up
        // for making only in mode one.
        m_TallyChartGame.Modes = [];
        m_TallyChartGame.pCurrentMode = TallyChartGame.GameModes.ONE;
        base.OnPlayAgain();
    }

    public override void OnHelp()
    {
        base.OnHelp();
        // Without a selected row pDifference is 0, which would ask the child to check a finished
        // row, so nothing is said until a move is possible.
        if (IsMaking && FindMove(true) == null)
            return;
        // Some rows begin with marks, perhaps with too many.
        if (IsMaking && m_UITallyChart.pDifference <= 0)
            Speech.Say(Library.Load<SoundClip>(m_UITallyChart.pDifference < 0 ? "tally-fewer" : "row-check"));
        else
            (IsMaking ? m_ModeOneHelpVO : m_ModeTwoHelpVO).Play(Owner);
    }

    /// <summary>The score is the same for every child, as each makes the whole chart.</summary>
    public override int GetScore() => 1;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        m_UITallyChart.FindMove(isRight) is { } widget ? (widget.Owner, null) : null;

    /// <summary>Each mark counts as progress, although the next one is made with the same button.</summary>
    protected override object? FindState() =>
        base.FindState() is { } state ? (state, m_UITallyChart.pDifference) : null;

    protected override IEnumerator Ask(Question question)
    {
        var rounds = mUserQuestionResponse.Rounds!;
        // The index of the round doubles as the mode: 0 is ONE and 1 is TWO. The question must
        // come from the stored response, as -1 would throw on the next line.
        var round = rounds.FindIndex(one => one.Questions!.Contains(question));
        m_TallyChartGame.Ask((TallyChartGame.GameModes)round, rounds[round].Questions!.IndexOf(question));
        var counted = m_TallyChartGame.pCurrent!.Answer;
        if (IsMaking)
            _Cargo.Show(counted.Thing, counted.CorrectAnswer);
        yield return Answered();
        m_TallyChartGame.CheckForGameComplete();
        if (!IsMaking || question != rounds[round].Questions![^1])
            yield break;
        _Cargo.Clear();
        // pCurrentMode stays ONE until the next question is asked, although the chart already
        // shows itself as for mode two.
        m_TallyChartGame.CompleteModeOne();
        yield return Speech.Say(
            m_TallyChartGame.m_ModeOneCompleteVO.GetNextClip(),
            m_TallyChartGame.m_ModeTwoIntroVO.GetNextClip()
        );
    }

    /// <summary>
    /// In mode one a wrong move is one of the buttons, which are still needed to correct the row,
    /// so the inherited fading is left to mode two.
    /// </summary>
    protected override void FadeWrong()
    {
        if (!IsMaking)
            base.FadeWrong();
    }

    /// <summary>Counts the things aloud and makes the row mark by mark.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        if (IsMaking)
            StartRoutine(MakeRow());
        else
            base.Make(move);
    }

    private void OnAnswerVerificationDone(
        bool isCorrect,
        TallyChartGame.GameModes mode,
        string answerID,
        string answerInput
    )
    {
        if (isCorrect)
        {
            var praise = IsMaking ? m_TallyChartGame.m_ModeOneCorrectVO : m_TallyChartGame.m_ModeTwoCorrectVO;
            if (praise._Clips.Length > 0)
                _CorrectVO = praise;
            Take(mQuestion!.Answers![0]);
        }
        else if (mode == TallyChartGame.GameModes.ONE)
        {
            // With 5 things and 3 marks the difference is 2 and the Plus clip is chosen; with 7
            // marks it is -2 and the Minus clip is chosen.
            Miss(
                answerInput,
                (
                    m_UITallyChart.pDifference > 0
                        ? m_TallyChartGame.m_ModeOneWrongVOPlus
                        : m_TallyChartGame.m_ModeOneWrongVOMinus
                ).GetNextClip()
            );
            m_UITallyChart.ShowWrong(m_UITallyChart.m_Menu.pSelectedWidget!.Name);
        }
        else
        {
            // The input is the name of the tapped row, which is also its index in mode one: "2"
            // leads to the third row and the word for what it counts.
            Miss(
                answerInput,
                Library.Load<SoundClip>(
                    "word-"
                        + m_TallyChartGame
                            .Modes[0]
                            .QNAUnits[int.Parse(answerInput, System.Globalization.CultureInfo.InvariantCulture)]
                            .Answer
                            .Thing
                )
            );
            // Also if it doesn't count, or else the row would stay chosen.
            m_UITallyChart.ShowWrong(answerInput);
        }
    }

    /// <summary>
    /// Presses the child's own buttons. For 5 things and 3 marks FindMove gives Add twice, then
    /// Confirm; the right answer disables the buttons, so FindMove returns null and the loop ends.
    /// </summary>
    private IEnumerator MakeRow()
    {
        var question = mQuestion;
        mIsMakingAll = true;
        yield return _Cargo.Count(IsNeeded);
        while (IsNeeded() && m_UITallyChart.FindMove(true) is { } button)
        {
            button.pEventTarget!.TriggerOnClick(button, null);
            yield return Wait.Seconds(StepTime);
        }
        mIsMakingAll = false;

        // The captured question stops the routine once another one is asked; a right answer by the
        // child clears the mistakes, which stops it too.
        bool IsNeeded() => question == mQuestion && mMistakes.pCount > 0;
    }
}
