namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Answer that was chosen, or text that was typed.</summary>
public class UserAnswerDetail
{
    [JsonPropertyName("AnswerId")]
    public string? AnswerID;
    public string? AnswerInput;
}
