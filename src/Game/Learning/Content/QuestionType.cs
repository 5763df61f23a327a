namespace DEZidaz.Content;

/// <summary>What a game was played for.</summary>
public enum QuestionType
{
    None,
    Assignment,

    /// <summary>For fun, before its lesson is open: it counts for no lesson.</summary>
    FreePlay,
}
