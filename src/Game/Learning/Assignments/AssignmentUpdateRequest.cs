namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Request that replaces an assignment's list of students.</summary>
public class AssignmentUpdateRequest
{
    public string? Id;
    public string? Standard;

    [JsonPropertyName("classsection")]
    public string? ClassSection;
    public List<string>? Students;
}
