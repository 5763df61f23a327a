namespace ZVQMiniGames.LaneCross;

/// <summary>Questions whose answers lie beyond lanes on which things cross. The better a child knows its way, the livelier the lanes.</summary>
public abstract class GameManager : QuestionGame
{
    public GameDataConfig _GameDataConfig;

    /// <summary>Places for answers.</summary>
    public List<AnswerObject> mAnswerBoxes = [];

    protected readonly QAData mQAData = new();

    /// <summary>Collisions in this game.</summary>
    protected int mSelectedQuestionObstacleHitCount;
    protected QuestionObject? mCurrentQuestion;

    private int mLevelUpCount;

    /// <summary>The child's level in all games with lanes; 0 is the first.</summary>
    public int pLevel
    {
        get => mPairData?.GetIntValue(LevelKey, 0) ?? 0;
        set => mPairData?.SetValueAndSave(LevelKey, $"{value}");
    }

    protected GameData mData => Array.Find(_GameDataConfig._GameData, data => data._Grade == ProductSettingsZVQ.pGrade) ?? _GameDataConfig._GameData[^1];

    private string LevelKey => _PairDataKey + "Level";

    public override void StartNextRound()
    {
        mQAData.Reset();
        base.StartNextRound();
    }

    /// <summary>The right place calls, too.</summary>
    public override void PlayHint()
    {
        base.PlayHint();
        if (FindMove(true) is { } move) (move.Where == null ? move.What : move.Where).Get<AnswerObject>()!.Play(AnswerObject.Prompt);
    }

    /// <summary>The levels of the grade end somewhere.</summary>
    protected LevelData? FindLevel() => mData._LevelData.ElementAtOrDefault(Math.Clamp(pLevel, 0, Math.Max(mData._LevelData.Length - 1, 0)));

    /// <summary>Counts an answer. So many right ones make the next game harder.</summary>
    protected void Count(bool isCorrect)
    {
        mQAData.IncreaseCount(isCorrect);
        if (!isCorrect || mData._MinNumberOfAnswerToLevelUp <= 0 || mQAData.pCorrectAnswerCount != mData._MinNumberOfAnswerToLevelUp * (mLevelUpCount + 1)) return;
        mLevelUpCount++;
        if (pLevel < mData._LevelData.Length - 1) pLevel++;
    }

    /// <summary>Deals the answers of one question to the boxes by chance. Who has more boxes than answers leaves some empty.</summary>
    protected void DisplayAnswers(List<Answer> answers)
    {
        Answer[] shown = [.. answers.OrderByDescending(answer => answer.IsCorrectAnswer).Take(mAnswerBoxes.Count)];
        Utilities.Shuffle(shown);
        for (var i = 0; i < mAnswerBoxes.Count; i++)
        {
            if (i < shown.Length) mAnswerBoxes[i].DisplayContent(shown[i], true);
            else mAnswerBoxes[i].SetVisibilty(false);
        }
    }
}
