namespace DEZidaz;

/// <summary>Level of an achievement, and the rewards that can be claimed for it.</summary>
public class RedeemInfo
{
    public int _AchievementInfoID;
    public bool _IsRedeemAvailable;
    public AchievementTaskReward[]? _AchievementRewards;
}
