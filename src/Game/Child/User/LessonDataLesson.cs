namespace DEZidaz;

/// <summary>A child's progress in one lesson.</summary>
public class LessonDataLesson
{
    public int ActivityId;
    public int LessonId;
    public string? SkillAddress;
    public int Level;
    public int SubLevelId;
    public int NumQuestions;
    public int Status;
}
