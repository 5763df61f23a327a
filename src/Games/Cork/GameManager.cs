namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;

/// <summary>Questions with four answers each, on a board of cork. Three tries, then the right card shows itself.</summary>
public class GameManager : MiniGameManager
{
    private const int Tries = 3;

    public UIMain _UIMain;

    private int mRetriesLeft;

    protected override void Start()
    {
        _UIMain.pOnAnswerSelected = OnAnswerSelected;
        base.Start();
    }

    public override void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        SetupQuestions();
    }

    public override void StartNextRound() => SetupQuestions();

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        DisplayNextQuestion();
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        base.OnQuestionLoaded(inQuestion);
        if (inQuestion == null) return;
        inQuestion.StartAttempt();
        mRetriesLeft = Tries;
        _UIMain.DisplayQuestion(inQuestion);
        StartIdle();
        EnableHint(true);
    }

    public void OnAnswerSelected(UIButton card)
    {
        if (mRetriesLeft == 0) return;
        ResetIdle();
        var answer = (Answer)card.pData!;
        SetAnswer(mQuestion, answer.Id, null, true);
        _UIMain.Mark(card);
        (answer.IsCorrectAnswer ? _CorrectSFX : _WrongSFX).Play(null);
        mRetriesLeft = answer.IsCorrectAnswer ? 0 : mRetriesLeft - 1;
        if (mRetriesLeft > 0) _WrongVO.Play(null);
        else StartRoutine(ShowNextQuestion(answer.IsCorrectAnswer));
    }

    public override void PlayHint()
    {
        if (FindCard(true) is { } card) PointAt("ClickCorrectAnswer", "Set_Hand_Pos", card.Transform.Position);
    }

    public override int GetScore() => mScore = 1;

    internal UIButton? FindCard(bool isRight) => mRetriesLeft == 0 ? null
        : _UIMain._AnswerCards.Find(card => card.pState == WidgetState.INTERACTIVE && card.pData is Answer answer && answer.IsCorrectAnswer == isRight);

    private IEnumerator ShowNextQuestion(bool isRight)
    {
        EnableHint(false);
        if (!isRight && _UIMain._AnswerCards.Find(card => card.pData is Answer { IsCorrectAnswer: true }) is { } right) _UIMain.Mark(right);
        yield return Speech.End((isRight ? _CorrectVO : _WrongVO).Play(null) as SoundChannel);
        yield return Wait.Seconds(.4f);
        SetupQuestions();
    }
}
