namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>How many children have done an assignment.</summary>
public class AssignmentSummary
{
    [JsonPropertyName("ReferenceId")]
    public string? AssignmentId;

    [JsonPropertyName("Skill")]
    public string? Standard;
    public int TotalUsersCount;
    public int CompletedUsersCount;
}
