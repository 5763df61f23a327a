namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Number of children who have an assignment, and of those who have completed it.</summary>
public class AssignmentSummary
{
    [JsonPropertyName("ReferenceId")]
    public string? AssignmentId;

    [JsonPropertyName("Skill")]
    public string? Standard;
    public int TotalUsersCount;
    public int CompletedUsersCount;
}
