namespace ZVQMiniGames.LaneCross.Bee;

using System.Collections;

/// <summary>
/// Manager of the bee game: the child steers a bee across lanes of moving obstacles to the right flower. A collision sends it back; after
/// several, the lanes slow down and at last are cleared, so that every child arrives.
/// </summary>
public class GameManager : LaneCross.GameManager
{
    private const float SlowLanes = .5f;

    /// <summary>Distance below the flowers at which the bee can't touch them yet, in world units.</summary>
    private const float Below = 1.5f;

    public Bee _Bee;

    [Usually("#")]
    public LaneController mLaneController;

    private int mLevelUpCount;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        _Bee.pIsSteered && GetAnswer(_Bee, isRight) is { } flower ? (flower.Owner, null) : null;

    protected override void Start()
    {
        mCurrentQuestion = _Bee;
        _Bee.pOnQuestionReachesToAnswerBox += flower => OnAnswerBoxSelected(flower.Get<AnswerObject>()!);
        _Bee.pOnQuestionCollidesWithObstacle += OnBeeCollidesWithObstacle;
        foreach (var flower in mAnswerBoxes)
            flower.SetVisibilty(false);
        base.Start();
    }

    public override void OnPairDataLoaded(PairData? inPairData, object? inUserData)
    {
        base.OnPairDataLoaded(inPairData, inUserData);
        if (this != null)
            mLaneController.GenerateLanes(GetLanesData(pLevel));
    }

    /// <summary>
    /// Shows in the flowers what was found. A child for whom the lanes had to be cleared plays an easier level next time.
    /// </summary>
    public override void OnGameComplete()
    {
        var hadHelp = mHitCountToRemoveLane > 0 && mSelectedQuestionObstacleHitCount >= mHitCountToRemoveLane;
        pLevel = Math.Clamp(hadHelp ? pLevel - 1 : pLevel, 0, Math.Max(mLevelData.Length - 1, 0));
        mSelectedQuestionObstacleHitCount = 0;
        // The bee still flies home, but can no longer be steered.
        _Bee.Enabled = false;
        foreach (var (flower, answer) in mAnswerBoxes.Zip(pAllRight))
            flower.DisplayContent(answer, true);
        // The card of the last question wouldn't fit all of them.
        _UIGameHUD!.SetQuestion(null, "");
        mLaneController.Reset(mLaneController.DestroyLanes);
        base.OnGameComplete();
    }

    protected override void Update()
    {
        base.Update();
        mLaneController.pAreLanesWaiting = mIsTutorialPlaying || pIsListening;
    }

    protected override IEnumerator Ask(Question question)
    {
        ShowQuestion(question);
        _Bee._QuestionData = question;
        mQuestionsData.Clear();
        mQuestionsData.Add(question);
        // During the introduction, the child may have tried the bee out on the empty flowers. That was no answer.
        if (_Bee.pIsSteered && _Bee.pGoal.Y > mAnswerBoxes[0].Transform.Position.Y - Below)
            _Bee.Leave();
        DisplayAnswers(true);
        yield return Answered();
        _Bee.Leave();
        foreach (var flower in mAnswerBoxes)
            flower.SetVisibilty(false);
    }

    /// <summary>Includes the bee's position, so that each hop counts as a change.</summary>
    protected override object? FindState() =>
        FindMove(true) is { } move ? (move, mSelectedQuestionObstacleHitCount, _Bee.Transform.Position) : null;

    /// <summary>A bee on its way to a flower isn't stopped by help.</summary>
    protected override bool IsDragging => base.IsDragging || _Bee.pIsOnItsWay;

    protected override void FadeWrong()
    {
        foreach (var flower in mAnswerBoxes)
            if (flower.pIsVisible && !IsCorrectAnswerSelected(flower))
                flower.SetVisibilty(false);
    }

    /// <summary>If the bee is steered hop by hop, the hand shows the whole way instead of only the flower.</summary>
    protected override void ShowWay((SceneObject What, SceneObject? Where) move)
    {
        if (Bee.pIsSentByTaps)
            base.ShowWay(move);
        else
            ShowMove(_Bee.Owner, move.What);
    }

    protected override void Lead((SceneObject What, SceneObject? Where) move) =>
        _Bee.Lead(move.What.Get<AnswerObject>()!);

    protected override void OnAnswerBoxSelected(AnswerObject answerBox)
    {
        base.OnAnswerBoxSelected(answerBox);
        // A wrong flower stays closed until the next question.
        if (!IsCorrectAnswerSelected(answerBox))
            answerBox.SetVisibilty(false);
        if (
            mMinNumberOfAnswerToLevelUp <= 0
            || mQAData.pCorrectAnswerCount != mMinNumberOfAnswerToLevelUp * (mLevelUpCount + 1)
        )
            return;
        mLevelUpCount++;
        pLevel++;
    }

    /// <summary>Lanes of the level; beyond the hardest level, those of the hardest.</summary>
    private LevelData.LaneData[]? GetLanesData(int level)
    {
        if (mLevelData.Length > 0)
            return mLevelData[Math.Clamp(level, 0, mLevelData.Length - 1)]._Lanes;
        ZVDebug.LogError("Level not found!");
        return null;
    }

    private void OnBeeCollidesWithObstacle(SceneObject obstacle)
    {
        _Bee.ResetToOnScreenPosition((int)obstacle.Get<Obstacle>()!._MovementDirection);
        mSelectedQuestionObstacleHitCount++;
        if (mSelectedQuestionObstacleHitCount == mHitCountToRemoveLane)
        {
            _Bee.Enabled = false;
            mLaneController.Reset(OnLaneResetDone);
        }
        else if (mSelectedQuestionObstacleHitCount == mHitCountToReduceLaneSpeed)
        {
            mLaneController.pSpeedIncreaseFactor = SlowLanes;
        }
    }

    private void OnLaneResetDone()
    {
        mLaneController.DestroyLanes();
        _Bee.Enabled = true;
    }
}
