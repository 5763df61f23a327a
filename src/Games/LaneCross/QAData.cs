namespace ZVQMiniGames.LaneCross;

/// <summary>How a round goes: a question that was found without a mistake counts as right.</summary>
public sealed class QAData
{
    /// <summary>Wrong answers to the question that is asked now.</summary>
    private int mAttemptPerQuestion;

    public int mQuestionDiplayedCount { get; private set; }

    public int pCorrectAnswerCount { get; private set; }

    public int pWrongAnswerCount => mQuestionDiplayedCount - pCorrectAnswerCount;

    /// <param name="allowed">Wrong answers that a question may have and still counts as right.</param>
    public void IncreaseCount(bool isCorrect, int allowed = 0)
    {
        if (!isCorrect)
        {
            mAttemptPerQuestion++;
            return;
        }
        mQuestionDiplayedCount++;
        if (mAttemptPerQuestion <= allowed) pCorrectAnswerCount++;
        mAttemptPerQuestion = 0;
    }

    public void Reset() => (mAttemptPerQuestion, mQuestionDiplayedCount, pCorrectAnswerCount) = (0, 0, 0);
}
