namespace DEZidaz;

/// <summary>The levels on the way to a lesson.</summary>
public enum MenuType
{
    Subject,
    Topic,
    SubTopic,
    Lesson,
}
