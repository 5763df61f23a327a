namespace DEZidaz.FreePlay;

/// <summary>Levels of free play.</summary>
public enum MenuType
{
    Category = 0,
    Game = 1,
    Subject = 2,
    Lesson = 3,
}
