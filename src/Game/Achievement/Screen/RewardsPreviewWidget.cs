/*
 * Fills the preview from the rewards of the title's task, and hides it without rewards or once
 * progress reaches 1.
 */
namespace DEZidaz;

/// <summary>What the next level brings: the trophy with the last one, coins before.</summary>
public class RewardsPreviewWidget : UIWidget
{
    public Sprite m_CoinIcon, m_TrophyIcon;
    public UIWidget m_RewardItem;

    public void Setup(AchievementTitleInfo title)
    {
        var rewards = title._AchievementTaskInfo?._Rewards ?? [];
        pVisible = rewards.Length > 0 && title.pProgress < 1;
        var isTrophy = Array.Exists(rewards, reward => reward.ItemID == title._TrophyRewardItemID);
        m_RewardItem.pSprite = isTrophy ? m_TrophyIcon : m_CoinIcon;
        // Sums only the coin rewards: 50 and 25 coins give "75", and rewards without coins give
        // "0".
        m_RewardItem.pText = isTrophy ? "" : $"{rewards.Where(reward => reward.PointTypeID == RewardType.Coins).Sum(reward => reward.RewardQuantity)}";
    }
}
