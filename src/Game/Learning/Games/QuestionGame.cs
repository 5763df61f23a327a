namespace ZVQMiniGames;

using System.Collections;

/// <summary>
/// Base class for games that run each question in one coroutine, from asking to the praise. A game defines how to ask and which moves are
/// possible; voice-overs, reports, comfort, hints and the end come from here.
/// </summary>
public abstract class QuestionGame : MiniGameManager
{
    /// <summary>Time in which no child can answer a new question, in seconds. Its taps are still meant for the last one.</summary>
    private const float Surprise = .5f;

    /// <summary>
    /// True if all questions have the same task. It is then spoken only with the first one, and when the child asks for it.
    /// </summary>
    public bool _SaysTaskOnce;

    private bool mIsAsking;
    private double mAskedAt;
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

    /// <summary>Also stops the coroutine of the question that was lost.</summary>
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

    /// <summary>True if the child counts with its answers. Each number is then heard at once, and not after the sound of a right answer.</summary>
    protected virtual bool pIsCounting => false;

    /// <summary>Returns the questions of a game that generates its own; null for questions of the curriculum.</summary>
    protected virtual List<Question>? MakeQuestions() => null;

    /// <summary>
    /// Returns placeholders for a game that makes up its questions during play. Their ids in the report are numbers from 1.
    /// </summary>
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

    /// <summary>Coroutine that shows the question, waits for <see cref="Answered"/> and ends when the next one may follow.</summary>
    protected abstract IEnumerator Ask(Question question);

    /// <summary>
    /// Called when the child has chosen an answer: plays its name and tells whether it was right. Returns false if the choice doesn't
    /// count.
    /// </summary>
    protected bool Take(Answer answer)
    {
        var isRight = mIsAsking && IsRight(answer);
        if (!mIsAsking || !isRight && IsUnmeant(answer))
            return false;
        ResetIdle();
        var isOver = isRight && IsLast(answer);
        var praise = isRight && IsPraised(answer) ? FindPraise() : null;
        // An answer that will be right later is a mistake now.
        var isEarly = !isRight && answer.IsCorrectAnswer;
        SetAnswer(mQuestion, isEarly ? "" : answer.Id, null, true);
        if (isEarly)
            AddMistake(answer);
        Reply(answer, isRight, isOver, praise);
        return true;
    }

    /// <summary>True if this right answer completes the question. Called before the answer is counted.</summary>
    protected virtual bool IsLast(Answer answer) => true;

    /// <summary>True if words of praise follow this right answer. By default they come when the question is complete.</summary>
    protected virtual bool IsPraised(Answer answer) => IsLast(answer);

    /// <summary>
    /// Called when one part of an answer that consists of several has been put in its place or elsewhere. Praise follows after the last
    /// part. Returns false if it doesn't count.
    /// </summary>
    /// <param name="answer">Null if the question doesn't list its parts.</param>
    protected bool TakePart(object part, Answer? answer, bool isRight, bool isLast)
    {
        if (!mIsAsking || !isRight && IsUnmeant(part))
            return false;
        ResetIdle();
        var praise = isLast && isRight ? FindPraise() : null;
        if (answer != null || isLast)
            SetAnswer(mQuestion, isRight ? answer?.Id : "", null, true);
        if (isRight)
            ForgetMistakes();
        else
            AddMistake(part);
        Reply(answer, isRight, isLast, praise);
        return true;
    }

    /// <summary>
    /// Called when the child has made something wrong, such as a number, a row or a bridge. Returns false if it doesn't count.
    /// </summary>
    /// <param name="about">Voice-over before the words of comfort, e.g. that there are more to find.</param>
    protected bool Miss(object made, SoundClip? about = null)
    {
        if (!mIsAsking || mIsMakingAll || IsUnmeant(made))
            return false;
        ResetIdle();
        SetAnswer(mQuestion, "", made as string, true);
        _WrongSFX.Play(null);
        AddMistake(made);
        mReply = SayWrong(about);
        return true;
    }

    /// <summary>Ends the question, for games that give feedback and report it themselves.</summary>
    protected void EndQuestion()
    {
        mIsAsking = false;
        LockAtTheEnd();
        CancelWaitingPrompt();
    }

    /// <summary>
    /// Coroutine that waits until the question is answered and the last voice-over about it has ended. A quick child goes on with a tap.
    /// </summary>
    protected IEnumerator Answered()
    {
        yield return Wait.While(() => mIsAsking);
        yield return Wait.Seconds(ReactionTime);
        yield return Watch(Admire(mReply, 0));
    }

    /// <summary>True for a wrong choice that shouldn't count: it repeats the last one, or was meant for the last question.</summary>
    private bool IsUnmeant(object wrong) => mMistakes.IsEcho(wrong) || Clock.Game < mAskedAt + Surprise;

    private void Reply(Answer? answer, bool isRight, bool isOver, SoundClip? praise)
    {
        var isCounted = isRight && pIsCounting;
        if (!isCounted)
            (isRight ? _CorrectSFX : _WrongSFX).Play(null);
        // Naming a wrong answer would cut off the prompt for the right one.
        var name = !isRight && Speech.IsSaying([.. mPromptVos.SkipLast(1)]) ? null : answer.GetChosenName();
        if (isRight)
            StopWrongWords();
        mReply = isRight ? Speech.Say(name, praise) : SayWrong(name);
        if (isCounted)
            _CorrectSFX.Play(null);
        if (isOver)
            EndQuestion();
    }

    private IEnumerator Play(Question question)
    {
        mIsAsking = true;
        mAskedAt = Clock.Game;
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
