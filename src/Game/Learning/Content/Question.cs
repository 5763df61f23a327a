namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Question of a game, with the child's attempts at it.</summary>
public class Question : Base
{
    public List<Answer>? Answers;
    public List<Attribute>? KeyValues;

    private Attempt? mAttempt;
    private TimerHandler? mTimer;

    /// <summary>Entry for the report; null until the first attempt.</summary>
    [JsonIgnore]
    public UserQuestionAnswer? pUserQuestionAnswer { get; private set; }

    /// <summary>Called when the question is shown, and before each further attempt.</summary>
    public void StartAttempt()
    {
        pUserQuestionAnswer ??= new UserQuestionAnswer { QuestionID = Id };
        mAttempt = new Attempt();
        mTimer ??= new TimerHandler();
        mTimer.Start(reset: true);
    }

    /// <summary>Records the duration of the attempt. Only the first call counts.</summary>
    public void StopAttempt()
    {
        if (mAttempt != null && mTimer is { IsRunning: true })
            mAttempt.TimeTaken = mTimer.ElapsedTime;
    }

    /// <summary>Adds an answer to the current attempt. Attempts without an answer aren't reported.</summary>
    public void SetAnswer(string? answerID, string? answerInput, bool attemptDone)
    {
        if (mAttempt != null)
        {
            var attempts = pUserQuestionAnswer!.AnswerAttempts;
            if (!attempts.Contains(mAttempt))
                attempts.Add(mAttempt);
            (mAttempt.Answers ??= []).Add(new UserAnswerDetail { AnswerID = answerID, AnswerInput = answerInput });
        }
        if (attemptDone)
            StopAttempt();
    }

    public void SetHelpUsed()
    {
        if (mAttempt != null)
            mAttempt.HelpUsed = true;
    }

    public void SetInterventionUsed()
    {
        if (mAttempt != null)
            mAttempt.InterventionUsed = true;
    }
}
