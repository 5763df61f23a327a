namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>One child's progress with an assignment.</summary>
public class AssignmentStatus
{
    public string? UserId;

    [JsonPropertyName("LessonStatus")]
    public List<LessonStatus>? LessonStatuses;
    public bool IsCompleted;
}
