namespace ZVQMiniGames;

using System.Collections;

/// <summary>
/// A game that tells each question in one routine, from its first look to the praise. It says how a question is asked and what could be
/// done now; voices, reports, comfort, hints and the end come from here.
/// </summary>
public abstract class QuestionGame : MiniGameManager
{
    /// <summary>After so many wrong answers the question is over; 0 for as many as there are.</summary>
    public int _Tries;

    private bool mIsAsking;
    private int mWrong;
    private Wait? mReply;

    /// <summary>What could be tapped now for a right or a wrong answer, or dragged to where; null while nothing can.</summary>
    public abstract (SceneObject What, SceneObject? Where)? FindMove(bool isRight);

    public override void InitializeContent()
    {
        _ContentManager._IgnoreGetQuestionError |= MakeQuestions() != null;
        base.InitializeContent();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        if (MakeQuestions() is { } own) inQuestionResponse.Rounds = [new Round { Questions = own }];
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
        if (inQuestion != null) StartRoutine(Play(inQuestion));
    }

    public override void PlayHint()
    {
        if (mIsAsking && FindMove(true) is { } move) ShowMove(move.What, move.Where);
    }

    /// <summary>For a game that thinks up its own; null for those of the curriculum.</summary>
    protected virtual List<Question>? MakeQuestions() => null;

    /// <summary>Shows the question, waits for <see cref="Answered"/> and ends when the next one may come.</summary>
    protected abstract IEnumerator Ask(Question question);

    /// <summary>The child has chosen, and learns at once whether it was right. False if it didn't count.</summary>
    protected bool Take(Answer answer)
    {
        if (!mIsAsking) return false;
        ResetIdle();
        SetAnswer(mQuestion, answer.Id, null, true);
        var isRight = answer.IsCorrectAnswer;
        (isRight ? _CorrectSFX : _WrongSFX).Play(null);
        mReply = Speech.Say(answer.FindPart(AssetType.Sound)?.pVO, (isRight ? _CorrectVO : _WrongVO).GetNextClip());
        mIsAsking = !isRight && ++mWrong != _Tries;
        return true;
    }

    /// <summary>Until the question is over and the last word about it was said.</summary>
    protected IEnumerator Answered()
    {
        yield return Wait.While(() => mIsAsking);
        yield return mReply;
    }

    private IEnumerator Play(Question question)
    {
        (mIsAsking, mWrong) = (true, 0);
        question.StartAttempt();
        EnableUiWidgets(true);
        StartIdle();
        EnableHint(true);
        yield return Ask(question);
        StopIdle();
        EnableHint(false);
        if (_UIGameHUD != null) _UIGameHUD.SetScore(++mScore);
        DisplayNextQuestion();
    }
}
