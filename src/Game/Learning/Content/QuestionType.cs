namespace DEZidaz.Content;

/// <summary>Context in which a game was played, as reported to the server.</summary>
public enum QuestionType
{
    None,
    Assignment,

    /// <summary>Played for fun before its lesson is unlocked. Doesn't count as progress.</summary>
    FreePlay,
}
