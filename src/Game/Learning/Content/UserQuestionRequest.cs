namespace DEZidaz.Content;

/// <summary>Request for the questions of a game.</summary>
public class UserQuestionRequest
{
    public string? GameID;
    public List<string>? QuestionIds;
}
