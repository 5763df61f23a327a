namespace DEZidaz.Content;

/// <summary>One of the answers that a question offers.</summary>
public class Answer : Base
{
    public bool IsCorrectAnswer;
}
