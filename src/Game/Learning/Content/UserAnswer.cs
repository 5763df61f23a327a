namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Report of the answers to one question set.</summary>
public class UserAnswer
{
    public string? SetID;
    public string? GameId;
    public QuestionType Type;

    /// <summary>Id of the assignment for which the game was played, if any.</summary>
    [JsonPropertyName("TypeReferenceId")]
    public string? TypeReferenceID;

    /// <summary>Answers by question, in the order in which the questions were first answered.</summary>
    public List<UserQuestionAnswer> UserQuestionAnswers = [];

    /// <summary>For cheats: returns a report in which every question is answered correctly.</summary>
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
            // Some games require more correct answers than there are different ones, so these are repeated.
            var right = answers.FindAll(answer => answer.IsCorrectAnswer);
            for (var i = 0; i < right.Count || right.Count > 0 && i < set.GameSetup?.CorrectAnswer; i++)
                question.SetAnswer(right[i % right.Count].Id, null, true);
        }
        return report;
    }
}
