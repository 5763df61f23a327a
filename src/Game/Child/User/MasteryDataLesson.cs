namespace DEZidaz;

public class MasteryDataLesson
{
    public int ActivityId;
    public int LessonId;
}
