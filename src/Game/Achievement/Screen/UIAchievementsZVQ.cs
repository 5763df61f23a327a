namespace DEZidaz;

/// <summary>The achievements in the lighthouse: the coins of a star fly into the purse, a new trophy is shown on its shelf.</summary>
public class UIAchievementsZVQ : UIAchievements
{
    public UITickets m_TicketUI;
    public SoundClip? m_ClaimStarVo, m_ClaimTrophyVo, m_ClaimTrophySFX;

    /// <summary>The screen has closed for it.</summary>
    public event Action<AchievementTitleInfo>? OnTrophyCollected;

    protected override void OnRedeemAchievement(AchievementTitleInfo title, int level, AchievementReward[] rewards)
    {
        if (level == title._AchievementInfoIDs.Length - 1)
        {
            SoundChannel.Play(m_ClaimTrophySFX, "SFX_Pool", false);
            OnExit();
            OnTrophyCollected?.Invoke(title);
            Speech.Say(m_ClaimTrophyVo, Library.Load<SoundClip>($"trophy-{title._ID}"));
            return;
        }
        m_TicketUI.AddCoins(rewards.Where(reward => reward.PointTypeID == RewardType.Coins).Sum(reward => reward.Amount ?? 0), UpdateRow(title).m_BtnRedeem.pPosition);
        Speech.Say(m_ClaimStarVo);
    }
}
