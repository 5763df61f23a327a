namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Answer that was chosen, or text that was typed.</summary>
public class UserAnswerDetail
{
    /// <summary>Input that marks a right answer as given by the game itself, after too many mistakes.</summary>
    public const string Shown = "shown";

    [JsonPropertyName("AnswerId")]
    public string? AnswerID;
    public string? AnswerInput;
}
