namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Server response to the creation of several assignments.</summary>
public class BulkAssignmentResponse
{
    public bool Success;

    [JsonPropertyName("Results")]
    public List<AssignmentResponse>? AssignmentResponses;
}
