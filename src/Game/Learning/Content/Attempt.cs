namespace DEZidaz.Content;

/// <summary>One try at a question.</summary>
public class Attempt
{
    /// <summary>The prompt was played again on request.</summary>
    public bool InterventionUsed;
    public bool HelpUsed;

    /// <summary>Whole seconds; 0 until it has ended.</summary>
    public int TimeTaken;
    public string? AnswerData;
    public List<UserAnswerDetail>? Answers;
}
