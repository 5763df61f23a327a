namespace DEZidaz;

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
