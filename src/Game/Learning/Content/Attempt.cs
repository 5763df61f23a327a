namespace DEZidaz.Content;

/// <summary>One attempt at a question, as reported to the server.</summary>
public class Attempt
{
    /// <summary>True if the child had the prompt repeated.</summary>
    public bool InterventionUsed;
    public bool HelpUsed;

    /// <summary>Duration in whole seconds; 0 until the attempt has ended.</summary>
    public int TimeTaken;
    public string? AnswerData;
    public List<UserAnswerDetail>? Answers;
}
