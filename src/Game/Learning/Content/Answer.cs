namespace DEZidaz.Content;

/// <summary>One answer that a question offers.</summary>
public class Answer : Base
{
    public bool IsCorrectAnswer;
}
