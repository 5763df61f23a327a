namespace DEZidaz;

/// <summary>Lesson that a child has mastered.</summary>
public class MasteryDataLesson
{
    public int ActivityId;
    public int LessonId;
}
