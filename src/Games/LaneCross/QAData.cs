namespace ZVQMiniGames.LaneCross;

/// <summary>Counts the right and wrong answers of a round.</summary>
public sealed class QAData
{
    /// <summary>Wrong answers to the current question.</summary>
    private int mAttemptPerQuestion;

    /// <summary>Number of questions that are over.</summary>
    public int mQuestionDiplayedCount => pCorrectAnswerCount + pWrongAnswerCount;

    public int pCorrectAnswerCount { get; private set; }

    public int pWrongAnswerCount { get; private set; }

    /// <param name="allowed">Number of wrong answers that end a question.</param>
    public void IncreaseCount(bool isCorrect, int allowed)
    {
        if (isCorrect)
            pCorrectAnswerCount++;
        else if (++mAttemptPerQuestion == allowed)
            pWrongAnswerCount++;
        else
            return;
        mAttemptPerQuestion = 0;
    }

    public void Reset()
    {
        mAttemptPerQuestion = 0;
        pCorrectAnswerCount = 0;
        pWrongAnswerCount = 0;
    }
}
