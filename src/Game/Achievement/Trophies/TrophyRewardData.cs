namespace DEZidaz;

/// <summary>A trophy that was just won, 0 without one, and what came with it.</summary>
public class TrophyRewardData
{
    public int _DisplayRewardTrophyItemID;
    public AchievementReward[]? _AchievementRewards;

    public TrophyRewardData() { }

    public TrophyRewardData(int trophyItemID, AchievementReward[] rewards)
    {
        _DisplayRewardTrophyItemID = trophyItemID;
        _AchievementRewards = rewards;
    }
}
