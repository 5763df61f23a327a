namespace ZVQMiniGames.SearchMode;

using System.Collections;

/// <summary>At night a telescope shows what hides in a land: the child finds all that was asked for.</summary>
public class GameManager : QuestionGame
{
    private const float LookTime = 2;

    public UiSearchMode _UIMain;
    public Binoculars _Binoculars;

    /// <summary>Lands to search, by turns.</summary>
    public Sprite[] _BackgroundTemplates;
    public SoundClip? _GameCompleteSFX;

    /// <summary>For those who know the telescope already.</summary>
    public UiSkipTutorial _UiSkipTutorial;

    /// <summary>Where the telescope looks while it is explained.</summary>
    public Vector2[] _TutorialViews;

    private int mNumberOfStickersToBeFound, mTotalStickersFound, mNextBackground;

    /// <summary>What the telescope shows can be tapped; to all others it has to be moved first.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (_UIMain.pState != WidgetState.INTERACTIVE || _UIMain.FindItem(isRight, _Binoculars) is not { } item) return null;
        return _Binoculars.Shows(item) ? (item.Owner, null) : (_Binoculars.Owner, item.Owner);
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.OnStickerClick += OnItemFound;
        _UiSkipTutorial.AddMessageObject(Owner);
        Utilities.Shuffle(_BackgroundTemplates);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UiSkipTutorial.RemoveMessageObject();
    }

    public override void OnTutorialStepStart(int inStepIndex, string inStepName)
    {
        base.OnTutorialStepStart(inStepIndex, inStepName);
        _UiSkipTutorial.SetVisibilityForSkipButton(true);
        if (inStepIndex == 0) _Binoculars.Open();
        _Binoculars.LookAt(new Vector3(Screen.Width, Screen.Height, 0) / 2 + new Vector3(_TutorialViews[inStepIndex % _TutorialViews.Length], 0));
    }

    public override void OnTutorialComplete()
    {
        _UiSkipTutorial.SetVisibilityForSkipButton(false);
        base.OnTutorialComplete();
    }

    public void TutorialSkipped() => SoundChannel.StopPool(Speech.Pool);

    protected override IEnumerator Ask(Question question)
    {
        var answers = question.Answers ?? [];
        (mTotalStickersFound, mNumberOfStickersToBeFound) = (0, answers.Count(answer => answer.IsCorrectAnswer));
        ShowQuestion(question);
        _UIMain.AddStickers(_BackgroundTemplates[mNextBackground++ % _BackgroundTemplates.Length], answers);
        _UIMain.UpdateStickerCount(0, mNumberOfStickersToBeFound);
        _Binoculars.Open();
        yield return Answered();
        _UIMain.OnSearchComplete();
        Effects.Play(_GameCompleteSFX);
        _Binoculars.Close();
        yield return Wait.Seconds(LookTime);
    }

    protected override bool IsLast(Answer answer) => mTotalStickersFound + 1 == mNumberOfStickersToBeFound;

    protected override object? FindState() => FindMove(true) is { } move ? (move, mTotalStickersFound, _Binoculars.Transform.Position) : null;

    /// <summary>The way of the telescope counts as little as the tap.</summary>
    protected override void FadeWrong() => _UIMain.HideWrong();

    protected override void Make((SceneObject What, SceneObject? Where) move) => StartRoutine(Find((move.Where == null ? move.What : move.Where).Get<UiSearchItem>()!));

    private IEnumerator Find(UiSearchItem item)
    {
        _Binoculars.LookAt(item.Transform.Position);
        yield return Wait.While(() => item != null && !_Binoculars.Shows(item));
        if (item != null) OnItemFound(item);
    }

    private void OnItemFound(UiSearchItem item)
    {
        if (!_Binoculars.Shows(item) || !Take(item.pAnswer!)) return;
        if (item.pIsCorrect)
        {
            _UIMain.UpdateStickerCount(++mTotalStickersFound, mNumberOfStickersToBeFound);
            _UIMain.Collect(item);
        }
        else
        {
            item.Shake();
            // Who has missed one sees what is right sparkle in the telescope.
            _UIMain.ShowSparkles();
        }
    }
}
