namespace DEZidaz.Content;

/// <summary>What a game was played for.</summary>
public enum QuestionType
{
    None,
    Assignment,
}
