namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>What the service says to a report.</summary>
public class UserQuestionAnswerResponse
{
    public bool Success;

    [JsonPropertyName("Id")]
    public string? ID;

    /// <summary>Where the child stands in the game now.</summary>
    public UserGameDetail? UserGameSummary;
    public List<Attribute>? GameAttributes;
    public List<Attribute>? GameSetupAttributes;
    public List<Attribute>? ProductMapAttributes;
}
