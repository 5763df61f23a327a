namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;

/// <summary>
/// Manager of the cork board game: the child answers each question by tapping one of four cards. After the third mistake, the right card is
/// revealed.
/// </summary>
public class GameManager : QuestionGame
{
    private const int Tries = 3;

    public UIMain _UIMain;

    /// <summary>Said before the name of an answer that the child didn't find.</summary>
    public SoundClip? _ShownVO;

    private int mRetriesLeft;
    private Wait? mShown;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        _UIMain.FindCard(isRight) is { } card ? (card.Owner, null) : null;

    protected override void Start()
    {
        base.Start();
        _UIMain.pOnAnswerSelected = OnAnswerSelected;
        _UIMain.ClearBoard();
    }

    public override void OnPlayAgain()
    {
        _UIMain.ClearBoard();
        base.OnPlayAgain();
    }

    protected override IEnumerator Ask(Question question)
    {
        mRetriesLeft = Tries;
        mShown = null;
        _UIMain.DisplayQuestion(question);
        yield return Answered();
        yield return mShown;
        yield return _UIMain.Keep();
    }

    private bool OnAnswerSelected(Answer answer)
    {
        if (!Take(answer))
            return false;
        _UIMain.SetBoardInteraction(false);
        if (!answer.IsCorrectAnswer)
            StartRoutine(ProcessAnswer(answer));
        return true;
    }

    /// <summary>
    /// Allows the next try once the child has heard what it chose and a word of comfort. After the last try, reveals the right card.
    /// </summary>
    private IEnumerator ProcessAnswer(Answer wrong)
    {
        var name = wrong.GetChosenName();
        if (--mRetriesLeft > 0)
        {
            SoundClip?[] heard = [name, .. _WrongVO._Clips];
            yield return Wait.While(() => Speech.IsSaying(heard));
            _UIMain.SetBoardInteraction(true);
            yield break;
        }
        // After the last attempt there is no "try again".
        yield return Speech.Say(name);
        _UIMain.ShowRight();
        mShown = Speech.Say(_ShownVO, mQuestion!.Answers!.Find(answer => answer.IsCorrectAnswer).GetChosenName());
        EndQuestion();
    }
}
