/*
 * Fills a parent object with one entry per reward by copying a template. Setup can be called again
 * at any time: it removes the earlier entries, hides everything, and shows the widget only once
 * there is a reward to put in it.
 */
namespace DEZidaz;

/// <summary>Widget that previews the rewards of the next level.</summary>
public class RewardsPreviewWidget : UIWidget
{
    public SceneObject m_RewardItemsParent;

    /// <summary>Template that is copied for each reward.</summary>
    public UIWidget m_RewardItemTemplate;
    public Sprite m_CoinIcon;
    public Sprite m_GemsIcon;
    public Sprite m_LootBoxIcon;

    public void Setup(int taskGroupID)
    {
        // ToArray takes a snapshot, because RemoveWidget changes the children while the loop runs.
        // The template may sit among them and has to survive for the next copies.
        foreach (var entry in m_RewardItemsParent.Children.ToArray())
            if (entry != m_RewardItemTemplate.Owner)
                RemoveWidget(entry.Get<UIWidget>()!, true);
        // The template is switched off along with the widget, so each copy has to be activated
        // below.
        pVisible = m_RewardItemTemplate.Owner.Active = false;
        // The preview stays hidden when the task isn't found, nothing remains to be done for a
        // next level, or there are no rewards.
        if (
            AchievementManager.FindUserAchievementTaskInfo(taskGroupID)
            is not { _CountRemForNext: > 0, _Rewards: { } rewards }
        )
            return;
        foreach (var reward in rewards)
        {
            pVisible = true;
            var entry = m_RewardItemTemplate.Duplicate(true);
            entry.Owner.SetParent(m_RewardItemsParent, keepWorld: false);
            entry.Owner.Active = true;
            entry.pVisible = true;
            entry.pSprite = reward.PointTypeID switch
            {
                RewardType.Coins => m_CoinIcon,
                RewardType.VCash => m_GemsIcon,
                RewardType.Item => m_LootBoxIcon,
                _ => entry.pSprite,
            };
            // Only coins show their amount.
            entry.pText = reward.PointTypeID == RewardType.Coins ? $"{reward.RewardQuantity}" : "";
        }
    }
}
