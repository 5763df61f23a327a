namespace DEZidaz;

/// <summary>Request for the requirements of an achievement level.</summary>
public class AchievementTaskInfoRequest
{
    public Guid UserID { get; set; }
    public int ProductGroupID { get; set; }
    public int TaskID { get; set; }
    public int AchievementInfoID { get; set; }
    public string? RelatedID { get; set; }
    public int Points { get; set; }
}
