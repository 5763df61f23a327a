namespace DEZidaz;

/// <summary>Levels of the skill tree, from the subjects down to the lessons.</summary>
public enum MenuType
{
    Subject,
    Topic,
    SubTopic,
    Lesson,
}
