namespace ZVQMiniGames.Sorting.LunchBox;

using System.Collections;

/// <summary>Three things go into a tin in the right order. A wrong order can be mended once; then the things find their places by themselves.</summary>
public class GameManager : QuestionGame
{
    public UIMain _UIMain;

    /// <summary>After the first wrong try.</summary>
    public SoundClip? _Wrong1VO;

    /// <summary>When the tin is full for the first time.</summary>
    public SoundClip? _FullVO;
    public SoundClip? _PutDownSFX;

    private bool mKnowsButton;

    protected override void Start()
    {
        base.Start();
        mDragDropController2D!.OnWidgetSelected += OnItemPick;
        mDragDropController2D.OnWidgetDropped += OnItemDrop;
        _UIMain.OnDone += CheckIfSequenceIsCorrect;
    }

    protected override void OnDestroy()
    {
        mDragDropController2D!.OnWidgetSelected -= OnItemPick;
        mDragDropController2D.OnWidgetDropped -= OnItemDrop;
        _UIMain.OnDone -= CheckIfSequenceIsCorrect;
        base.OnDestroy();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        _UIMain.ShowTask(inQuestionResponse.Prompt);
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindMove(isRight);

    /// <summary>A tapped thing goes to the next free place; one in the tin stays there.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => _UIMain.FindPlaceFor(thing.Get<UIWidget>()!);

    protected override IEnumerator Ask(Question question)
    {
        if (question.Answers is not { Count: UIMain.Places } answers) yield break;
        _UIMain.SetAnswers(answers);
        yield return Answered();
        yield return Admire(_UIMain.ReadOut());
    }

    private void OnItemPick(UIWidget item)
    {
        ResetIdle();
        Speech.Say(((Answer)item.pData!).FindPart(AssetType.Sound)?.pVO);
        _UIMain.OnItemPick(item);
    }

    private void OnItemDrop(UIWidget? item, UIWidget? below, Vector3 from)
    {
        if (item == null) return;
        _UIMain.OnItemDrop(item);
        Effects.Play(_PutDownSFX);
        if (mKnowsButton || !_UIMain.AreLunchBoxesFull()) return;
        mKnowsButton = true;
        Speech.Say(_FullVO);
    }

    private void CheckIfSequenceIsCorrect()
    {
        var (isCorrect, isLast) = (_UIMain.IsCorrectSequence(), mMisses > 0);
        for (var i = 0; i < UIMain.Places; i++) SetAnswer(mQuestion, _UIMain.IsRight(i) ? mQuestion!.Answers![i].Id : "", null, true);
        _UIMain.HighlightRightAndWrongAnswersInLunchBoxs();
        if (isCorrect) TakePart(_UIMain, null, true, true);
        else StartRoutine(Mend(isLast));
    }

    private IEnumerator Mend(bool isLast)
    {
        _WrongSFX.Play(null);
        yield return Speech.Say(isLast ? _WrongVO.GetNextClip() : _Wrong1VO);
        if (!isLast)
        {
            _UIMain.PruneWrongAnswersFromLunchBoxes();
            AddMistake(null);
            yield break;
        }
        mIsPlacing = true;
        _UIMain.RearrangeAllItemsIntoCorrectLunchBoxes();
        TakePart(_UIMain, null, true, true);
    }
}
