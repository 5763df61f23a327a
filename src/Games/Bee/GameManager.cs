namespace ZVQMiniGames.LaneCross.Bee;

using System.Collections;

/// <summary>
/// A bee crosses the field to the flower that is asked for. Who is bumped into flies back and tries again; after some bumps the lanes slow
/// down, and at last they are swept free, so that everybody arrives.
/// </summary>
public class GameManager : LaneCross.GameManager
{
    private const float SlowLanes = .5f;

    public Bee _Bee;

    [Usually("#")] public LaneController mLaneController;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        _Bee.mMovingByInput && mAnswerBoxes.Find(box => box.pIsVisible && box.pAnswerContent!.IsCorrectAnswer == isRight) is { } flower ? (flower.Owner, null) : null;

    protected override void Start()
    {
        base.Start();
        _Bee.pOnQuestionReachesToAnswerBox += OnAnswerBoxSelected;
        _Bee.pOnQuestionCollidesWithObstacle += OnBeeCollidesWithObstacle;
        foreach (var box in mAnswerBoxes) box.SetVisibilty(false);
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mCurrentQuestion = _Bee;
        mLaneController.GenerateLanes(FindLevel()?._Lanes);
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>A child that had the lanes swept plays an easier level next time.</summary>
    public override void OnGameComplete()
    {
        if (mSelectedQuestionObstacleHitCount >= mData._HitCountToRemoveLane && pLevel > 0) pLevel--;
        _Bee.Owner.Active = false;
        mLaneController.Reset(mLaneController.DestroyLanes);
        base.OnGameComplete();
    }

    protected override IEnumerator Ask(Question question)
    {
        ShowQuestion(question);
        DisplayAnswers(question.Answers ?? []);
        yield return Answered();
        _Bee.Leave();
        foreach (var box in mAnswerBoxes) box.SetVisibilty(false);
    }

    /// <summary>Hops change something, too.</summary>
    protected override object? FindState() => FindMove(true) is { } move ? (move, mSelectedQuestionObstacleHitCount, _Bee.Transform.Position) : null;

    protected override void FadeWrong()
    {
        foreach (var box in mAnswerBoxes)
            if (box.pIsVisible && !box.pAnswerContent!.IsCorrectAnswer) box.SetVisibilty(false);
    }

    protected override void Make((SceneObject What, SceneObject? Where) move) => _Bee.Lead(move.What.Get<AnswerObject>()!);

    private void OnAnswerBoxSelected(SceneObject box)
    {
        var flower = box.Get<AnswerObject>()!;
        var isRight = flower.pAnswerContent!.IsCorrectAnswer;
        if (Take(flower.pAnswerContent))
        {
            Count(isRight);
            flower.Play(isRight ? AnswerObject.Right : AnswerObject.Wrong);
            // It closes until the next question.
            if (!isRight) flower.SetVisibilty(false);
        }
        _Bee.OnCollisionWithAnswerBox(isRight);
    }

    private void OnBeeCollidesWithObstacle(SceneObject obstacle)
    {
        _Bee.ResetToOnScreenPosition((int)obstacle.Get<Obstacle>()!._MovementDirection);
        mSelectedQuestionObstacleHitCount++;
        if (mSelectedQuestionObstacleHitCount == mData._HitCountToRemoveLane) mLaneController.Reset(mLaneController.DestroyLanes);
        else if (mSelectedQuestionObstacleHitCount == mData._HitCountToReduceLaneSpeed) mLaneController.pSpeedIncreaseFactor = SlowLanes;
    }
}
