namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>An assignment with the children who still have it.</summary>
public class AssignmentUpdateRequest
{
    public string? Id;
    public string? Standard;

    [JsonPropertyName("classsection")]
    public string? ClassSection;
    public List<string>? Students;
}
