namespace DEZidaz.Content;

/// <summary>Asks for the questions of a game.</summary>
public class UserQuestionRequest
{
    public string? GameID;
    public List<string>? QuestionIds;
}
