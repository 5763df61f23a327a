namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>A lesson that a parent gives a child.</summary>
public class UserAssignment
{
    public string? Id;
    public string? Standard;
    [JsonPropertyName("classsection")] public string? ClassSection;
    public bool Completed;
    [JsonPropertyName("students")] public List<string>? Students;
    public DateTime? StartDate;
    public DateTime? CompletedDate;
}
