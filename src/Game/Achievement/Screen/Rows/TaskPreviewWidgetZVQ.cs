namespace DEZidaz;

using System.Collections;

/// <summary>Row with an animated trophy and a single button: claim the coins of a star, claim the trophy, visit it, or play on.</summary>
public class TaskPreviewWidgetZVQ : TaskPreviewWidget
{
    public UIWidget m_BtnRedeemStar;
    public UIWidget m_BtnTrophyRoom;
    public AchievementTrophyPreview m_TrophyPreview;

    /// <summary>True while the coins of a star can be claimed.</summary>
    public bool m_RedeemStarAvailable { get; private set; }

    /// <summary>True while the trophy can be claimed.</summary>
    public bool m_RedeemTrophyAvaialable { get; private set; }

    /// <summary>Seconds before the play button takes the place of the claim button, so that a double tap doesn't start a game.</summary>
    public float _PlayDelay = 2;

    /// <summary>Distance by which the name moves down while there is no progress bar below it.</summary>
    public float _TitleDrop = 27;

    private double mPlayTime;
    private Vector3? mTitlePlace;

    public override void SetupWidget(AchievementTitleInfo title)
    {
        var hadReward = mRedeemRewardAvailable;
        base.SetupWidget(title);
        var last = title._AchievementInfoIDs.Length - 1;
        var level = title._Redeemable
            ? AchievementManager.GetFirstAvailableRedeemableIndex(title._ID)
            : title._AchievementTaskInfo?._Level ?? 0;
        m_RedeemStarAvailable = mRedeemRewardAvailable && level != last;
        m_RedeemTrophyAvaialable =
            mRedeemRewardAvailable
            && AchievementManager.GetRedeemStatus(title._AchievementInfoIDs[last]) == RedeemStatus.Available;
        var progress = m_ProgressBar.pProgress = title.pRelativeLevelProgress;
        m_ProgressBar.pVisible = progress != 1 || m_RedeemStarAvailable;
        mTitlePlace ??= m_TxtTitleWidget.pAnchoredPosition;
        m_TxtTitleWidget.pAnchoredPosition =
            mTitlePlace.Value - new Vector3(0, m_ProgressBar.pVisible ? 0 : _TitleDrop, 0);
        m_BtnRedeemStar.pData = title;
        m_BtnTrophyRoom.pData = title;
        m_BtnRedeemStar.pVisible = m_RedeemStarAvailable;
        m_BtnRedeem.pVisible = m_RedeemTrophyAvaialable && !m_RedeemStarAvailable;
        m_BtnTrophyRoom.pVisible = !mRedeemRewardAvailable && progress == 1;
        if (hadReward && !mRedeemRewardAvailable && progress != 1)
            StartRoutine(OfferToPlay());
        m_BtnPlay.pVisible = !mRedeemRewardAvailable && progress != 1 && Clock.Game >= mPlayTime;
        UpdateTrophyPreview();
    }

    private IEnumerator OfferToPlay()
    {
        mPlayTime = Clock.Game + _PlayDelay;
        yield return Wait.Seconds(_PlayDelay);
        m_BtnPlay.pVisible = !mRedeemRewardAvailable;
    }

    public virtual void UpdateTrophyPreview()
    {
        if (!m_TrophyPreview.pIsTrophyLoaded)
            return;
        if (m_RedeemStarAvailable)
        {
            m_TrophyPreview.ShowTickets(ShowTicketCompletedEventHandler);
            return;
        }
        m_TrophyPreview.HideTickets();
        if (mRedeemRewardAvailable)
            m_TrophyPreview.PlayAchievementClaimRewardAnimation();
        else if (m_ProgressBar.pProgress == 1)
            m_TrophyPreview.PlayAchievementCompleteAnimation();
        else if (m_ProgressBar.pProgress > 0)
            m_TrophyPreview.PlayAchievementInprogressAnimation();
        else
            m_TrophyPreview.PlayAnimationIdle();
    }

    protected virtual void ShowTicketCompletedEventHandler() => m_TrophyPreview.PlayAchievementClaimRewardAnimation();

    /// <summary>Returns the point from which the coins fly to the purse.</summary>
    public Vector3 GetTicketsPosition() =>
        m_TrophyPreview.pTrophy != null ? m_TrophyPreview.GetTicketsPosition() : m_BtnRedeemStar.pPosition;

    protected override void TrophyItemPreviewLoadedEventHandler(bool success, TrophyItemData loaded)
    {
        base.TrophyItemPreviewLoadedEventHandler(success, loaded);
        if (this == null)
            return;
        if (success)
            m_TrophyPreview.pTrophy = loaded.pItemGeometry;
        UpdateTrophyPreview();
    }
}
