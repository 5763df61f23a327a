namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Progress with one lesson of an assignment, game by game.</summary>
public class LessonStatus
{
    public string? LessonId;
    public string? Lesson;
    public double Completed;
    public string? SetId;

    [JsonPropertyName("Games")]
    public List<GameStatus>? GameStatuses;
}
