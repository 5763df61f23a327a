namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>One lesson of an assignment.</summary>
public class LessonStatus
{
    public string? LessonId;
    public string? Lesson;
    public double Completed;
    public string? SetId;

    [JsonPropertyName("Games")]
    public List<GameStatus>? GameStatuses;
}
