namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>What became of several new assignments.</summary>
public class BulkAssignmentResponse
{
    public bool Success;

    [JsonPropertyName("Results")]
    public List<AssignmentResponse>? AssignmentResponses;
}
