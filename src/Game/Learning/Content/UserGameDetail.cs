namespace DEZidaz.Content;

/// <summary>The child's result for a node of the product map.</summary>
public class UserGameDetail
{
    public string? GameSetupID;
    public DateTime GeneratedDate;
    public Status Status;
    public List<string>? Skill;
    public List<string>? Standards;
    public string? Lesson;
    public string? Game;
    public string? GameContentName;
    public string? GameContentDescription;
    public string? Subject;
    public double PassPercentage;
    public int TotalTime;
    public int CorrectAnswers;
    public int InCorrectAnswers;
    public int TotalQuestions;
    public string? SetId;
    public string? UserId;
    public string? ProductId;
    public string? ActivityType;
    public CompletionDetails? Completion;
}
