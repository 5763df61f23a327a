namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>A question, and the child's attempts at it.</summary>
public class Question : Base
{
    public List<Answer>? Answers;
    public List<Attribute>? KeyValues;

    private Attempt? mAttempt;
    private TimerHandler? mTimer;

    /// <summary>For the report; there from the first attempt on.</summary>
    [JsonIgnore]
    public UserQuestionAnswer? pUserQuestionAnswer { get; private set; }

    /// <summary>The question stands before the child, or may be tried again.</summary>
    public void StartAttempt()
    {
        pUserQuestionAnswer ??= new UserQuestionAnswer { QuestionID = Id };
        mAttempt = new Attempt();
        mTimer ??= new TimerHandler();
        mTimer.Start(reset: true);
    }

    /// <summary>Notes how long it took; only the first stop counts.</summary>
    public void StopAttempt()
    {
        if (mAttempt != null && mTimer is { IsRunning: true })
            mAttempt.TimeTaken = mTimer.ElapsedTime;
    }

    /// <summary>An attempt without an answer isn't reported.</summary>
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
