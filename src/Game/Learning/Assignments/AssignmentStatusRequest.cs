namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Request for the progress of children with an assignment.</summary>
public class AssignmentStatusRequest
{
    [JsonPropertyName("ReferenceId")]
    public string? AssignmentId;

    [JsonPropertyName("Skill")]
    public string? Standard;
    public List<string>? UserIds;
}
