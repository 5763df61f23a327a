namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;

/// <summary>Questions with four answers each, on a board of cork. Three tries, then the right card shows itself.</summary>
public class GameManager : ChoiceGame
{
    private const int Tries = 3;

    public UIMain _UIMain;

    private int mRetriesLeft;

    protected override void Start()
    {
        _UIMain.pOnAnswerSelected = OnAnswerSelected;
        base.Start();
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
        if (mRetriesLeft > 0) Comment(answer, _WrongVO);
        else StartRoutine(ShowNextQuestion(answer));
    }

    public override void PlayHint()
    {
        if (FindCard(true) is { } card) PointAt("ClickCorrectAnswer", "Set_Hand_Pos", card.Transform.Position);
    }

    internal UIButton? FindCard(bool isRight) => mRetriesLeft == 0 ? null
        : _UIMain._AnswerCards.Find(card => card.pState == WidgetState.INTERACTIVE && card.pData is Answer answer && answer.IsCorrectAnswer == isRight);

    protected override void Ask(Question question)
    {
        mRetriesLeft = Tries;
        _UIMain.DisplayQuestion(question);
    }

    private IEnumerator ShowNextQuestion(Answer answer)
    {
        EnableHint(false);
        var right = _UIMain._AnswerCards.Find(card => card.pData is Answer { IsCorrectAnswer: true });
        if (!answer.IsCorrectAnswer && right != null) _UIMain.Mark(right);
        yield return Comment(answer, answer.IsCorrectAnswer ? _CorrectVO : _WrongVO);
        if (right != null) yield return _UIMain.Keep(right);
        SetupQuestions();
    }
}
