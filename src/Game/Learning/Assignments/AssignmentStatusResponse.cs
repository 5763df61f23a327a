namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>How far children have come with their assignments.</summary>
public class AssignmentStatusResponse
{
    [JsonPropertyName("SkillSummary")]
    public List<AssignmentSummary>? AssignmentSummaries;

    [JsonPropertyName("UserLessonSummary")]
    public List<AssignmentStatus>? AssignmentStatusList;
}
