namespace DEZidaz;

/// <summary>Newly won trophy (0 if there is none) and the rewards that came with it.</summary>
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
