namespace ZVQMiniGames.LaneCross;

using System.Collections;

/// <summary>
/// Base class of the lane games, in which the child brings questions to their answers across lanes of moving obstacles. Right answers lead
/// to harder levels.
/// </summary>
public abstract class GameManager : QuestionGame
{
    public GameDataConfig _GameDataConfig;

    /// <summary>One of these lines is spoken before the right answer is shown to a child that has no more tries.</summary>
    public SoundClip[] _PromptAnswerVO = [];

    /// <summary>Places for answers.</summary>
    public List<AnswerObject> mAnswerBoxes = [];

    protected readonly QAData mQAData = new();

    /// <summary>Questions that are currently on the screen.</summary>
    protected readonly List<Question> mQuestionsData = [];

    /// <summary>The object that the child moves across the lanes.</summary>
    protected QuestionObject? mCurrentQuestion;

    /// <summary>Number of collisions in this game.</summary>
    protected int mSelectedQuestionObstacleHitCount;

    /// <summary>Levels for the child's grade. The numbers below come from the same settings.</summary>
    protected LevelData[] mLevelData = [];
    protected int mMinNumberOfAnswerToLevelUp;
    protected int mHitCountToReduceLaneSpeed;
    protected int mHitCountToRemoveLane;
    protected int mMaxAllowedAttemptPerQuestion;

    /// <summary>The child's level in all games with lanes; 0 is the first.</summary>
    public int pLevel
    {
        get => mPairData?.GetIntValue(LevelKey, 0) ?? 0;
        set => mPairData?.SetValueAndSave(LevelKey, $"{value}");
    }

    private string LevelKey => _PairDataKey + "Level";

    protected override void Start()
    {
        Init();
        base.Start();
    }

    public override void StartNextRound()
    {
        mQAData.Reset();
        base.StartNextRound();
    }

    /// <summary>Also animates the place to which the hand points.</summary>
    public override void PlayHint()
    {
        if (FindMove(true) is not { } move)
            return;
        ShowWay(move);
        FindBox(move).Play(AnswerObject.Prompt);
    }

    /// <summary>Reports an answer for the question that was brought to it.</summary>
    public override void SetAnswer(
        Question? inQuestion,
        string? inAnswerID,
        string? inAnswerInput,
        bool inAttemptDone
    ) => base.SetAnswer(mCurrentQuestion!._QuestionData, inAnswerID, inAnswerInput, inAttemptDone);

    protected override bool IsRight(Answer answer) => Belongs(answer, mCurrentQuestion!);

    /// <summary>Returns a reachable place with a right answer to a question, or with any other answer.</summary>
    protected AnswerObject? GetAnswer(QuestionObject question, bool isRight) =>
        mAnswerBoxes.Find(box => box.pIsVisible && Belongs(box.pAnswerContent!, question) == isRight);

    protected bool IsCorrectAnswerSelected(AnswerObject answerBox) => IsRight(answerBox.pAnswerContent!);

    /// <summary>Called when the question has been brought to a place.</summary>
    protected virtual void OnAnswerBoxSelected(AnswerObject answerBox)
    {
        // A question that has failed counts only once, even if it is brought to the right place afterward.
        var isCorrect = IsCorrectAnswerSelected(answerBox);
        var isLost = mIsPlacing || mMaxAllowedAttemptPerQuestion > 0 && mMisses >= mMaxAllowedAttemptPerQuestion;
        if (Take(answerBox.pAnswerContent!))
        {
            if (!isLost)
                mQAData.IncreaseCount(isCorrect, mMaxAllowedAttemptPerQuestion);
            answerBox.Play(isCorrect ? AnswerObject.Right : AnswerObject.Wrong);
        }
        mCurrentQuestion!.OnCollisionWithAnswerBox(isCorrect);
    }

    /// <summary>Deals the answers to random places.</summary>
    protected void DisplayAnswers(bool playAnim)
    {
        mAnswerBoxes = [.. Utilities.Deal(mAnswerBoxes)];
        foreach (var (box, answer) in mAnswerBoxes.Zip(Deal(mQuestionsData, mAnswerBoxes.Count)))
            box.DisplayContent(answer, playAnim);
    }

    /// <summary>
    /// Divides the places evenly among the questions. The right answer always gets one, and the last answer fills those that are left.
    /// </summary>
    internal static IEnumerable<Answer> Deal(List<Question> questions, int places)
    {
        foreach (var (i, question) in questions.Index())
        {
            Answer[] answers = [.. (question.Answers ?? []).OrderByDescending(answer => answer.IsCorrectAnswer)];
            var share = places / (questions.Count - i);
            places -= share;
            for (var j = 0; j < share && answers.Length > 0; j++)
                yield return answers[Math.Min(j, answers.Length - 1)];
        }
    }

    protected virtual void ShowWay((SceneObject What, SceneObject? Where) move) => ShowMove(move.What, move.Where);

    protected sealed override void Make((SceneObject What, SceneObject? Where) move) =>
        StartRoutine(PromptCorrectAnswer(FindBox(move)));

    /// <summary>Moves the question to the right answer. Obstacles can't stop it.</summary>
    protected abstract void Lead((SceneObject What, SceneObject? Where) move);

    private static bool Belongs(Answer answer, QuestionObject question) =>
        answer.IsCorrectAnswer && question._QuestionData!.Answers!.Contains(answer);

    private static AnswerObject FindBox((SceneObject What, SceneObject? Where) move) =>
        (move.Where == null ? move.What : move.Where).Get<AnswerObject>()!;

    private void Init()
    {
        if (Array.Find(_GameDataConfig._GameData, data => data._Grade == ProductSettingsZVQ.pGrade) is not { } data)
            return;
        mMinNumberOfAnswerToLevelUp = data._MinNumberOfAnswerToLevelUp;
        mMaxAllowedAttemptPerQuestion = data._MaxAllowedAttemptPerQuestion;
        mLevelData = data._LevelData;
        mHitCountToReduceLaneSpeed = data._HitCountToReduceLaneSpeed;
        mHitCountToRemoveLane = data._HitCountToRemoveLane;
        if (mMaxAllowedAttemptPerQuestion > 0)
            _MissesBeforePlacing = mMaxAllowedAttemptPerQuestion;
    }

    /// <summary>Routine (a coroutine) that shows the right answer: its place is animated, then the question goes there by itself.</summary>
    private IEnumerator PromptCorrectAnswer(AnswerObject correctAnswerBox)
    {
        var question = mCurrentQuestion!;
        question.Enabled = false;
        correctAnswerBox.Play(AnswerObject.Prompt);
        yield return Speech.Say(Speech.OneOf(_PromptAnswerVO));
        question.Enabled = true;
        // A collision may have sent it back in the meantime.
        while (mIsPlacing && FindMove(true) == null)
            yield return null;
        if (mIsPlacing && FindMove(true) is { } move)
            Lead(move);
    }
}
