namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Server response to a report of answers.</summary>
public class UserQuestionAnswerResponse
{
    public bool Success;

    [JsonPropertyName("Id")]
    public string? ID;

    /// <summary>The child's updated result for the game.</summary>
    public UserGameDetail? UserGameSummary;
    public List<Attribute>? GameAttributes;
    public List<Attribute>? GameSetupAttributes;
    public List<Attribute>? ProductMapAttributes;
}
