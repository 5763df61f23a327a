namespace ZVQMiniGames.LaneCross.OneToOne;

using System.Collections;

/// <summary>Ships: the child brings each ship to the house that matches it, past animals that send it back to its anchor.</summary>
public class GameManager : LaneCross.GameManager
{
    /// <summary>Name of an object in the scene. A level below it takes precedence over those of the level file.</summary>
    public const string LevelInScene = "LevelItems";

    private const float SlowLanes = .5f;

    /// <summary>Width and height in which no other ship may lie, in world units: their sails would look like one with two pictures.</summary>
    private static readonly Vector2 Apart = new(2, 1);
    private const float LivelierByLevel = .2f;

    public LevelManager _LevelManager;

    /// <summary>Hardest level in the file. Older grades start with a harder one.</summary>
    public int _HardestLevel = 3;

    /// <summary>Widgets under which no ship may be left.</summary>
    public List<UIWidget> m_UiListToRestrictShip;

    [Usually("#")]
    public DragDropController mDragDropController;

    private bool mIsLevelLoaded;
    private bool mCurrentLevelComplete;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        // A ship that is being dragged comes first. Another one has to be at anchor: help waits for a ship that has just sunk.
        var held = mDragDropController.pSelectedObject.OrNull()?.Get<Ship>();
        var isHeld = held != null && held.IsVisible();
        var ship = isHeld ? held : _LevelManager.pQuestions.Find(one => one.IsVisible());
        if (ship == null || !isHeld && !ship.mMovingByInput)
            return null;
        return GetAnswer(ship, isRight) is { } house ? (ship.Owner, house.Owner) : null;
    }

    protected override void Start()
    {
        base.Start();
        mDragDropController.pObjectSelectedEvent += OnObjectSelected;
        mDragDropController.pObjectDroppedEvent += OnObjectDropped;
        TouchManager.OnFingerDownEvent += OnFingerDown;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnFingerDown;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        LoadLevel(inQuestionResponse.GameSetup?.QuestionsPerRound);
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>Loads all questions of a round at once, one for each ship.</summary>
    public override void DisplayNextQuestion() =>
        _ContentManager.GetQuestions(
            questions =>
            {
                if (questions.Count == 0)
                    return;
                mQuestionsData.Clear();
                mQuestionsData.AddRange(questions);
                OnQuestionLoaded(questions[0]);
            },
            -1
        );

    /// <summary>Says only the general task: the child chooses which ship to start with.</summary>
    public override void PlayPromptVO(Question inQuestion)
    {
        LoadPromptVO(null, true);
        if (mIsTutorialPlaying)
            return;
        PlayPromptVO();
        StartRoutine(HearOut());
    }

    protected override void Update()
    {
        base.Update();
        _LevelManager.pAreObstaclesWaiting = pIsListening;
    }

    /// <summary>Shows all ships at home.</summary>
    public override void OnGameComplete()
    {
        foreach (var ship in _LevelManager.pQuestions)
            ship.Moor();
        base.OnGameComplete();
    }

    protected override IEnumerable<Question?> pAskedTogether => mQuestionsData;

    protected override IEnumerator Ask(Question question)
    {
        yield return Wait.While(() => !mIsLevelLoaded);
        mCurrentLevelComplete = false;
        foreach (var other in mQuestionsData.Skip(1))
            other.StartAttempt();
        foreach (var (ship, asked) in _LevelManager.pQuestions.Zip(mQuestionsData))
            ship.DisplayContent(asked);
        DisplayAnswers(true);
        yield return Answered();
        yield return Wait.While(() => !mCurrentLevelComplete);
    }

    protected override bool IsLast(Answer answer) => _LevelManager.pQuestions.Count(ship => ship.IsVisible()) == 1;

    protected override bool IsPraised(Answer answer) => true;

    protected override object? FindState() =>
        FindMove(true) is { } move ? (move, mSelectedQuestionObstacleHitCount, mMistakes.pTotal) : null;

    /// <summary>The other ships still need their houses, so instead of fading those, the right one draws attention to itself.</summary>
    protected override void FadeWrong()
    {
        if (GetAnswer(mCurrentQuestion!, true) is { } house)
            house.Play(AnswerObject.Prompt);
    }

    protected override void Lead((SceneObject What, SceneObject? Where) move)
    {
        move.What.Get<Ship>()!._IsGodMode = true;
        mDragDropController.Carry(move.What, move.Where!);
    }

    protected override void OnAnswerBoxSelected(AnswerObject answerBox)
    {
        var ship = (Ship)mCurrentQuestion!;
        var isCorrect = IsCorrectAnswerSelected(answerBox);
        if (!isCorrect)
            HighLightCorrectAnswer();
        LetGo(ship);
        base.OnAnswerBoxSelected(answerBox);
        if (!isCorrect)
            return;
        answerBox.SetVisibilty(false);
        ship._QuestionData = null;
        ship.pHome = new Vector2(answerBox.Transform.Position.X, ship.Transform.Position.Y);
    }

    /// <summary>Flashes the house to which the current ship belongs.</summary>
    private void HighLightCorrectAnswer()
    {
        if (GetAnswer(mCurrentQuestion!, true) is { } house)
            house.Owner.GetBelow<ObjectFlash>().OrNull()?.Play();
    }

    private void LoadLevel(int? ships)
    {
        if (Stage.Find(LevelInScene) is { Children.Count: > 0 } level)
        {
            _LevelManager.LoadLocalLevel(level, OnLevelLoaded);
        }
        else if (Array.Find(mLevelData, level => level._QuestionCount == ships) is { } found)
        {
            _LevelManager._LevelFileUrl = found._LevelFileUrl;
            _LevelManager.LoadLevel(Math.Min(pLevel + (int)ProductSettingsZVQ.pGrade, _HardestLevel), OnLevelLoaded);
        }
        else
        {
            ZVDebug.LogError("===== Level Data Not Found =====");
            OnLevelLoaded(false);
        }
    }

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
            ship.pOnQuestionReachesToAnswerBox += house =>
            {
                mCurrentQuestion = ship;
                OnAnswerBoxSelected(house.Get<AnswerObject>()!);
            };
            ship.pOnQuestionCollidesWithObstacle += _ => OnQuestionCollidesWithObstacle(ship);
            ship.OnQuestionDisabled += OnQuestionDisabled;
            ship.Owner.Active = false;
        }
        foreach (var house in mAnswerBoxes)
            house.SetVisibilty(false);
    }

    /// <summary>In preschool, a tap on a house also sends the last ship there that the child has held.</summary>
    private void OnFingerDown(int finger, Vector2 fromTop)
    {
        if (
            ProductSettingsZVQ.pGrade != Grade.Preschool
            || mDragDropController.pSelectedObject != null
            || mDragDropController.pUIBlocked
        )
            return;
        if (mCurrentQuestion is Ship { mMovingByInput: true } ship && ship.IsVisible())
            ship.FindAnswerBoxAndMove(LaneView.ToWorld(new Vector2(fromTop.X, Screen.Height - fromTop.Y)));
    }

    private void OnObjectSelected(SceneObject selected)
    {
        var ship = selected.Get<Ship>()!;
        ship.StopOnWay();
        mCurrentQuestion = ship;
        ResetIdle();
        if (mCurrentQuestion._QuestionData?.GetName() is { Length: > 0 } name)
            Speech.Say(name);
    }

    /// <summary>Puts a ship back that was dropped where it can't be seen or touched.</summary>
    private void OnObjectDropped(SceneObject dropped, SceneObject? under)
    {
        // Also called when the child leaves the game with a ship in its hand.
        if (dropped.Get<Ship>() is not { mMovingByInput: true } ship || Camera.Main is not { } camera)
            return;
        var box = ship.collider2D!.WorldBox;
        var covered = Rect.FromCorners(
            camera.WorldToScreen(box.Min).AsVector2(),
            camera.WorldToScreen(box.Max).AsVector2()
        );
        var place = ship.Transform.Position;
        var picture = Rect.FromCorners(ToScreen(ShipHand.Picture.Min), ToScreen(ShipHand.Picture.Max));
        if (
            !IsSeen(picture)
            || m_UiListToRestrictShip.Exists(widget => GetRect(widget).Overlaps(covered))
            || _LevelManager.pQuestions.Exists(other => other != ship && Hides(ship, other))
        )
            ship.ResetToOnScreenPosition();

        Vector2 ToScreen(Vector2 corner) => camera.WorldToScreen(place + new Vector3(corner, 0)).AsVector2();
    }

    private static bool Hides(Ship ship, Ship other)
    {
        var way = Vector3.Abs(ship.Transform.Position - other.Transform.Position);
        return other.Owner.IsActive && way.X < Apart.X && way.Y < Apart.Y;
    }

    /// <summary>Returns true if no more than a quarter lies beyond the left or right edge of the screen, or a tenth beyond the others.</summary>
    private static bool IsSeen(Rect covered)
    {
        var beyond = covered.Size * new Vector2(.25f, .1f);
        return covered.X >= -beyond.X
            && covered.Y >= -beyond.Y
            && covered.X + covered.Width <= Screen.Width + beyond.X
            && covered.Y + covered.Height <= Screen.Height + beyond.Y;
    }

    private static Rect GetRect(UIWidget widget)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        widget.pRectTransform!.GetWorldCorners(corners);
        return Rect.FromCorners(corners[0].AsVector2(), corners[2].AsVector2());
    }

    /// <summary>Ends the drag of this ship, but not that of another one.</summary>
    private void LetGo(QuestionObject ship)
    {
        if (mDragDropController.pSelectedObject == ship.Owner)
            mDragDropController.DetachObjectFromPointer();
    }

    private void OnQuestionCollidesWithObstacle(Ship ship)
    {
        LetGo(ship);
        ship.ResetToOnScreenPosition();
        mSelectedQuestionObstacleHitCount++;
        var bump = Library.Load<SoundClip>("ships-bump");
        // There are no animals any more once the child has been helped.
        if (mSelectedQuestionObstacleHitCount != mHitCountToRemoveLane && !Speech.IsSaying([.. mPromptVos, bump]))
            Speech.Say(bump);
        if (mSelectedQuestionObstacleHitCount == mHitCountToRemoveLane)
            _LevelManager.ClearObstacles();
        else if (mSelectedQuestionObstacleHitCount == mHitCountToReduceLaneSpeed)
            _LevelManager.mSpeedIncreaseFactor = SlowLanes;
    }

    private void OnQuestionDisabled() =>
        mCurrentLevelComplete = _LevelManager.pQuestions.TrueForAll(ship => !ship.Owner.IsActive);
}
