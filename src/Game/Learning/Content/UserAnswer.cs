namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>The report of one play through a set.</summary>
public class UserAnswer
{
    public string? SetID;
    public string? GameId;
    public QuestionType Type;

    /// <summary>The assignment that it was played for.</summary>
    [JsonPropertyName("TypeReferenceId")]
    public string? TypeReferenceID;

    /// <summary>In the order in which they were first answered.</summary>
    public List<UserQuestionAnswer> UserQuestionAnswers = [];

    /// <summary>For whoever tries out what comes after a game: every question is answered rightly.</summary>
    public static UserAnswer AnswerAll(string? gameId, UserQuestionResponse set)
    {
        var report = new UserAnswer { GameId = gameId, SetID = set.SetID };
        foreach (var question in (set.Rounds ?? []).SelectMany(round => round.Questions ?? []))
        {
            question.StartAttempt();
            report.UserQuestionAnswers.Add(question.pUserQuestionAnswer!);
            if (question.Answers is not { Count: > 0 } answers)
            {
                question.SetAnswer(null, null, true);
                continue;
            }
            // Some games want more right answers than there are different ones.
            var right = answers.FindAll(answer => answer.IsCorrectAnswer);
            for (var i = 0; i < right.Count || right.Count > 0 && i < set.GameSetup?.CorrectAnswer; i++)
                question.SetAnswer(right[i % right.Count].Id, null, true);
        }
        return report;
    }
}
