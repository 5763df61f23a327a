namespace DEZidaz;

/// <summary>A level, and what waits there for the child.</summary>
public class RedeemInfo
{
    public int _AchievementInfoID;
    public bool _IsRedeemAvailable;
    public AchievementTaskReward[]? _AchievementRewards;
}
