namespace ZVQMiniGames.Sorting.LunchBox;

using System.Collections;

/// <summary>
/// Manager of the lunch box game: the child puts three things into a tin in the right order. A wrong order can be corrected once; after
/// that, the things find their places by themselves.
/// </summary>
public class GameManager : QuestionGame
{
    public UIMain _UIMain;

    /// <summary>Said after the first mistake.</summary>
    public SoundClip? _Wrong1VO;

    /// <summary>Said after the second mistake.</summary>
    public SoundClip? _Wrong2VO;
    public SoundClip? _PutDownSFX;

    /// <summary>Gives the reminders while the tin is full, instead of the game's own ones.</summary>
    public IdleManager _FullLunchBoxIdleManager;

    private bool mKnowsButton;

    // The space key skips the first prompt.
    protected override void Update()
    {
        base.Update();
        if (ZVInput.GetKeyDown(KeyCode.Space) && pIsFirstQuestion)
            Speech.Stop([.. mPromptVos]);
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        _UIMain.ShowTask(inQuestionResponse.Prompt);
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindMove(isRight);

    /// <summary>A tapped thing goes to the next free place; one in the tin stays there.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => _UIMain.FindPlaceFor(thing.Get<UIWidget>()!);

    /// <summary>While the order is wrong, shows what has to be taken out instead of pointing at the done button.</summary>
    public override void PlayHint()
    {
        if (_UIMain.FindWrong() is { } move)
            ShowMove(move.What, move.Where);
        else
            base.PlayHint();
    }

    /// <summary>Called when the child picks up a thing, which says its name unless the task is still being spoken.</summary>
    public void OnItemPick(Answer item)
    {
        ResetIdle();
        if (!Speech.IsSaying([.. mPromptVos]))
            Speech.Say(item.FindPart(AssetType.Sound)?.pVO);
    }

    public void OnItemDrop() => Effects.Play(_PutDownSFX);

    /// <summary>Called when the tin is full. The first time, the child is told at once what to do next.</summary>
    public void OnLunchBoxFull()
    {
        StopIdle();
        _FullLunchBoxIdleManager.StartIdles();
        if (!mKnowsButton)
            StartRoutine(TellOfButton());
    }

    public void SetDefaultIdleManager()
    {
        _FullLunchBoxIdleManager.StopIdles();
        StartIdle();
    }

    /// <summary>Called when the child has tapped the done button. Only a right order is reported.</summary>
    /// <param name="attempt">Number of earlier mistakes with this question.</param>
    public void OnSequencePlaced(bool isRight, int attempt)
    {
        mKnowsButton = true;
        _FullLunchBoxIdleManager.StopIdles();
        if (!isRight)
        {
            AddMistake(null);
            StartRoutine(attempt == 0 ? LetTryAgain() : Correct());
            return;
        }
        foreach (var answer in mQuestion!.Answers!)
            SetAnswer(mQuestion, answer.Id, null, true);
        StartRoutine(Praise());
    }

    protected override IEnumerator Ask(Question question)
    {
        if (question.Answers is not { Count: UIMain.Places } answers)
        {
            Log.Error($"{question.Name} hasn't {UIMain.Places} things to put in order.");
            yield break;
        }
        _UIMain.SetAnswers(answers);
        yield return Answered();
        yield return Admire(_UIMain.ReadOut());
    }

    /// <summary>A quick child has filled the tin before it has heard in which order.</summary>
    private IEnumerator TellOfButton()
    {
        while (Speech.IsSaying([.. mPromptVos]))
            yield return null;
        if (mKnowsButton || _UIMain.pDoneButton.pState != WidgetState.INTERACTIVE)
            yield break;
        mKnowsButton = true;
        Speech.Say(_FullLunchBoxIdleManager._VOs);
    }

    private IEnumerator Praise()
    {
        _CorrectSFX.Play(null);
        yield return Speech.Say(FindPraise());
        EndQuestion();
    }

    private IEnumerator LetTryAgain()
    {
        _WrongSFX.Play(null);
        yield return Speech.Say(_Wrong1VO);
        _UIMain.PruneWrongAnswersFromLunchBoxes();
        SetDefaultIdleManager();
    }

    private IEnumerator Correct()
    {
        _WrongSFX.Play(null);
        yield return Speech.Say(_Wrong2VO);
        _UIMain.RearrangeAllItemsIntoCorrectLunchBoxes();
        _ContentManager.SetQuestionAnswer(mQuestion!);
        EndQuestion();
    }
}
