namespace DEZidaz;

using System.Text.Json.Serialization;

/// <summary>Response with the progress of children with their assignments.</summary>
public class AssignmentStatusResponse
{
    [JsonPropertyName("SkillSummary")]
    public List<AssignmentSummary>? AssignmentSummaries;

    [JsonPropertyName("UserLessonSummary")]
    public List<AssignmentStatus>? AssignmentStatusList;
}
