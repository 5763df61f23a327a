namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>The report of one play through a set.</summary>
public class UserAnswer
{
    public string? SetID;
    public string? GameId;
    public QuestionType Type;

    /// <summary>The assignment that it was played for.</summary>
    [JsonPropertyName("TypeReferenceId")] public string? TypeReferenceID;

    /// <summary>In the order in which they were first answered.</summary>
    public List<UserQuestionAnswer> UserQuestionAnswers = [];
}
