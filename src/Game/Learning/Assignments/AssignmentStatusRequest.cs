namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Asks how far a child has come with an assignment.</summary>
public class AssignmentStatusRequest
{
    [JsonPropertyName("ReferenceId")]
    public string? AssignmentId;

    [JsonPropertyName("Skill")]
    public string? Standard;
    public List<string>? UserIds;
}
