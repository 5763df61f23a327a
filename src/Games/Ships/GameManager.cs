namespace ZVQMiniGames.LaneCross.OneToOne;

using System.Collections;

/// <summary>Every ship of a round has its own house. Whatever swims across the bay sends a ship back to its anchor, but never for good.</summary>
public class GameManager : LaneCross.GameManager
{
    private const float SlowLanes = .5f, LivelierByLevel = .2f;

    public LevelManager _LevelManager;

    /// <summary>Of the level file. Each grade begins with a livelier bay.</summary>
    public int _HardestLevel = 3;

    /// <summary>No ship can lie below them.</summary>
    public List<UIWidget> m_UiListToRestrictShip;

    [Usually("#")] public DragDropController mDragDropController;

    private readonly List<Question> mQuestionsData = [];
    private bool mIsLevelLoaded;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        // What is in hand wants to go on.
        var held = mDragDropController.pSelectedObject.OrNull()?.Get<Ship>();
        var ship = held != null && held.IsVisible() ? held : _LevelManager.pQuestions.Find(one => one.mMovingByInput && one.IsVisible());
        if (ship == null) return null;
        return mAnswerBoxes.Find(box => box.pIsVisible && Fits(ship, box) == isRight) is { } house ? (ship.Owner, house.Owner) : null;
    }

    protected override void Start()
    {
        base.Start();
        mDragDropController.pObjectSelectedEvent += OnObjectSelected;
        mDragDropController.pObjectDroppedEvent += OnObjectDropped;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        var count = inQuestionResponse.GameSetup?.QuestionsPerRound;
        if (Array.Find(mData._LevelData, level => level._QuestionCount == count) is { } found) _LevelManager.LoadLevel(found._LevelFileUrl, Math.Min(pLevel + (int)ProductSettingsZVQ.pGrade, _HardestLevel), OnLevelLoaded);
        else OnLevelLoaded(false);
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>All ships of a round come together.</summary>
    public override void DisplayNextQuestion() => _ContentManager.GetQuestions(questions =>
    {
        if (questions.Count == 0) return;
        mQuestionsData.Clear();
        mQuestionsData.AddRange(questions);
        OnQuestionLoaded(questions[0]);
    }, -1);

    /// <summary>Which ship is meant is up to the child, so none is named.</summary>
    public override void PlayPromptVO(Question inQuestion)
    {
        LoadPromptVO(null, true);
        if (!mIsTutorialPlaying) PlayPromptVO();
    }

    protected override IEnumerator Ask(Question question)
    {
        yield return Wait.While(() => !mIsLevelLoaded);
        foreach (var other in mQuestionsData.Skip(1)) other.StartAttempt();
        foreach (var (ship, asked) in _LevelManager.pQuestions.Zip(mQuestionsData)) ship.DisplayContent(asked);
        DisplayAnswers([.. mQuestionsData.Select(asked => asked.Answers!.Find(answer => answer.IsCorrectAnswer)).OfType<Answer>()]);
        yield return Answered();
        yield return Wait.While(() => _LevelManager.pQuestions.Exists(ship => ship.Owner.IsActive));
    }

    /// <summary>Mistakes count for the whole bay; answers belong to the ship that brings them.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone) =>
        base.SetAnswer(mCurrentQuestion!.Get<Ship>()!._QuestionData, inAnswerID, inAnswerInput, inAttemptDone);

    protected override bool IsRight(Answer answer) => mCurrentQuestion!.Get<Ship>()!._QuestionData!.Answers!.Contains(answer);

    protected override bool IsLast(Answer answer) => _LevelManager.pQuestions.Count(ship => ship.IsVisible()) == 1;

    protected override object? FindState() => FindMove(true) is { } move ? (move, mSelectedQuestionObstacleHitCount, mMistakes.pTotal) : null;

    /// <summary>The others' houses are still needed: the right one calls instead.</summary>
    protected override void FadeWrong()
    {
        if (FindMove(true) is { } move) move.Where!.Get<AnswerObject>()!.Play(AnswerObject.Prompt);
    }

    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        move.What.Get<Ship>()!._IsGodMode = true;
        base.Make(move);
    }

    private static bool Fits(Ship ship, AnswerObject house) => ship._QuestionData!.Answers!.Contains(house.pAnswerContent!);

    private void OnLevelLoaded(bool isLoaded)
    {
        mIsLevelLoaded = isLoaded;
        if (!isLoaded)
        {
            _ContentManager.ShowQustionLoadError();
            return;
        }
        _LevelManager.mSpeedIncreaseFactor = 1 + pLevel * LivelierByLevel;
        mAnswerBoxes = _LevelManager.pAnswers;
        foreach (var ship in _LevelManager.pQuestions)
        {
            ship.pOnQuestionReachesToAnswerBox += house => OnAnswerBoxSelected(ship, house.Get<AnswerObject>()!);
            ship.pOnQuestionCollidesWithObstacle += _ => OnQuestionCollidesWithObstacle(ship);
            ship.Owner.Active = false;
        }
        foreach (var house in mAnswerBoxes) house.SetVisibilty(false);
    }

    private void OnObjectSelected(SceneObject selected)
    {
        var ship = selected.Get<Ship>()!;
        mCurrentQuestion = ship;
        ResetIdle();
        if (ship._QuestionData.FindPart(AssetType.Sound)?.pVO.OrNull() is { } name) Speech.Say(name);
    }

    private void OnObjectDropped(SceneObject dropped, SceneObject? under)
    {
        var place = Camera.Main!.WorldToScreen(dropped.Transform.Position).AsVector2();
        if (dropped.Get<Ship>() is { mMovingByInput: true } ship && m_UiListToRestrictShip.Exists(widget => Covers(widget, place))) ship.ResetToOnScreenPosition();
    }

    private static bool Covers(UIWidget widget, Vector2 place) => UIUtility.ScreenPointToLocalPoint(widget.pRectTransform!, place, null, out var local) && widget.pRectTransform!.Rect.Contains(local);

    private void OnAnswerBoxSelected(Ship ship, AnswerObject house)
    {
        mCurrentQuestion = ship;
        var isRight = Fits(ship, house);
        if (Take(house.pAnswerContent!))
        {
            Count(isRight);
            house.Play(isRight ? AnswerObject.Right : AnswerObject.Wrong);
        }
        mDragDropController.DetachObjectFromPointer();
        ship.OnCollisionWithAnswerBox(isRight);
        if (isRight) house.SetVisibilty(false);
    }

    private void OnQuestionCollidesWithObstacle(Ship ship)
    {
        mDragDropController.DetachObjectFromPointer();
        ship.ResetToOnScreenPosition();
        mSelectedQuestionObstacleHitCount++;
        if (mSelectedQuestionObstacleHitCount == mData._HitCountToRemoveLane) _LevelManager.ClearLevelData();
        else if (mSelectedQuestionObstacleHitCount == mData._HitCountToReduceLaneSpeed) _LevelManager.mSpeedIncreaseFactor = SlowLanes;
    }
}
