namespace ZVQMiniGames;

using System.Collections;

/// <summary>
/// A game that tells each question in one routine, from its first look to the praise. It says how a question is asked and what could be
/// done now; voices, reports, comfort, hints and the end come from here.
/// </summary>
public abstract class QuestionGame : MiniGameManager
{
    /// <summary>Every question wants the same: that is said with the first one, and whenever the child asks for it.</summary>
    public bool _SaysTaskOnce;

    private bool mIsAsking;
    private Wait? mReply;
    private Routine? mPlay;

    public abstract override (SceneObject What, SceneObject? Where)? FindMove(bool isRight);

    public override void InitializeContent()
    {
        _ContentManager._IgnoreGetQuestionError |= MakeQuestions() != null;
        base.InitializeContent();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        if (MakeQuestions() is { } own)
            inQuestionResponse.Rounds = [new Round { Questions = own }];
        base.OnContentLoaded(inQuestionResponse);
    }

    public override void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        DisplayNextQuestion();
    }

    public override void StartNextRound() => DisplayNextQuestion();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        base.OnQuestionLoaded(inQuestion);
        if (inQuestion != null)
            mPlay = StartRoutine(Play(inQuestion));
    }

    /// <summary>The question that was lost isn't waited for any more.</summary>
    public override void OnPlayAgain()
    {
        StopRoutine(mPlay);
        base.OnPlayAgain();
    }

    public override void PlayPromptVO(Question inQuestion)
    {
        if (_SaysTaskOnce && !pIsFirstQuestion)
            LoadPromptVO(inQuestion.Parts, true);
        else
            base.PlayPromptVO(inQuestion);
    }

    public override void PlayHint()
    {
        if (mIsAsking)
            base.PlayHint();
    }

    protected bool pIsFirstQuestion => (_ContentManager.pRoundIndex, _ContentManager.pQuestionIndex) == (0, 0);

    /// <summary>For a game that thinks up its own; null for those of the curriculum.</summary>
    protected virtual List<Question>? MakeQuestions() => null;

    /// <summary>For a game whose questions arise while it is played. In the report they bear their numbers, from 1.</summary>
    protected static List<Question> NumberedQuestions(int count) =>
        [
            .. Enumerable
                .Range(1, count)
                .Select(number => new Question
                {
                    Id = $"{number}",
                    Answers = [new Answer { Id = $"{number}-1", IsCorrectAnswer = true }],
                }),
        ];

    /// <summary>Shows the question, waits for <see cref="Answered"/> and ends when the next one may come.</summary>
    protected abstract IEnumerator Ask(Question question);

    /// <summary>The child has chosen, hears what it was, and learns at once whether it was right. False if it didn't count.</summary>
    protected bool Take(Answer answer)
    {
        var isRight = mIsAsking && IsRight(answer);
        if (!mIsAsking || !isRight && mMistakes.IsEcho(answer))
            return false;
        ResetIdle();
        var isOver = isRight && IsLast(answer);
        var praise = mIsPlacing || !isOver ? null : _CorrectVO.GetNextClip();
        // One that is right later is wrong now.
        var isEarly = !isRight && answer.IsCorrectAnswer;
        SetAnswer(mQuestion, isEarly ? "" : answer.Id, null, true);
        if (isEarly)
            AddMistake(answer);
        Reply(answer, isRight, isOver, praise);
        return true;
    }

    /// <summary>Whether this right answer ends the question. Asked before it is counted.</summary>
    protected virtual bool IsLast(Answer answer) => true;

    /// <summary>One of several things that make up the answer was put where it belongs, or elsewhere. Praise waits for the last one.</summary>
    /// <param name="answer">None if the question doesn't name its parts.</param>
    protected bool TakePart(object part, Answer? answer, bool isRight, bool isLast)
    {
        if (!mIsAsking || !isRight && mMistakes.IsEcho(part))
            return false;
        ResetIdle();
        var praise = isLast && !mIsPlacing ? _CorrectVO.GetNextClip() : null;
        if (answer != null || isLast)
            SetAnswer(mQuestion, isRight ? answer?.Id : "", null, true);
        if (isRight)
            ForgetMistakes();
        else
            AddMistake(part);
        Reply(answer, isRight, isLast, praise);
        return true;
    }

    /// <summary>What the child has made isn't right: a number, a row, a bridge. False if it didn't count.</summary>
    /// <param name="about">Said before the comfort, such as that there are more.</param>
    protected bool Miss(object made, SoundClip? about = null)
    {
        if (!mIsAsking || mIsMakingAll || mMistakes.IsEcho(made))
            return false;
        ResetIdle();
        SetAnswer(mQuestion, "", made as string, true);
        _WrongSFX.Play(null);
        AddMistake(made);
        mReply = SayWrong(about);
        return true;
    }

    /// <summary>For a game that has told and reported by itself how it went.</summary>
    protected void EndQuestion() => mIsAsking = false;

    /// <summary>Waits until the question is over and the last word about it was said.</summary>
    protected IEnumerator Answered()
    {
        yield return Wait.While(() => mIsAsking);
        yield return mReply;
    }

    private void Reply(Answer? answer, bool isRight, bool isOver, SoundClip? praise)
    {
        (isRight ? _CorrectSFX : _WrongSFX).Play(null);
        // A wrong one would end the sentence that asks for another.
        var name =
            !isRight && Speech.IsSaying([.. mPromptVos.SkipLast(1)]) ? null : answer.FindPart(AssetType.Sound)?.pVO;
        mReply = isRight ? Speech.Say(name, praise) : SayWrong(name);
        mIsAsking = !isOver;
    }

    private IEnumerator Play(Question question)
    {
        mIsAsking = true;
        ForgetMistakes();
        question.StartAttempt();
        EnableUiWidgets(true);
        StartIdle();
        EnableHint(true);
        ShowNewcomer();
        yield return Ask(question);
        StopIdle();
        EnableHint(false);
        if (_UIGameHUD != null)
            _UIGameHUD.SetScore(++mScore);
        DisplayNextQuestion();
    }
}
