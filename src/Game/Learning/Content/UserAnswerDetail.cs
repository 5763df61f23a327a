namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>An answer that was chosen, or what was typed.</summary>
public class UserAnswerDetail
{
    [JsonPropertyName("AnswerId")]
    public string? AnswerID;
    public string? AnswerInput;
}
