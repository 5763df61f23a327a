/*
 * Shows one achievement with a fixed set of stars and a trophy picture that stays a shadow until
 * the achievement is complete. SetupWidget stores the title first, because the properties, sort
 * key and colour all read it through pTitle. LoadWidgetData fetches the picture separately and
 * also needs that title.
 */
namespace DEZidaz;

/// <summary>A row of the achievements: the title, its stars, how far the child has come, and what the next star brings.</summary>
public class TaskPreviewWidget : UIWidget
{
    private static readonly Color Shadow = new(.35f, .45f, .62f, .3f);

    public UIWidget m_Icon, m_TxtTitleWidget, m_TxtProgress, m_Trophy;
    public UIProgressBar m_ProgressBar;
    public RewardsPreviewWidget m_RewardsPreview;
    public UIWidget m_BtnRedeem;

    /// <summary>One for each level.</summary>
    public UIWidget[] m_Stars = [];
    public Color m_ColorBGNoProgress = Color.White;
    public Color m_ColorBGClaimReward = Color.White;
    public Color m_ColorBGInProgress = Color.White;
    public Color m_ColorBGCompleted = Color.White;

    /// <summary>
    /// Set when the load starts, not when it ends, so the picture is requested once per row and a
    /// failed load isn't repeated.
    /// </summary>
    private bool mIsLoaded;

    public AchievementTitleInfo pTitle => (AchievementTitleInfo)pData!;

    /// <summary>The highest stands first: what waits to be fetched, then what is nearest to its end; what is done comes last.</summary>
    public int pSortValue { get; private set; }

    /// <summary>
    /// Asks the manager on each read, so the value can change between two calls of SetupWidget,
    /// while the sort key and colour don't.
    /// </summary>
    public bool pRedeemableRewardAvailable => AchievementManager.GetRedeemableRewardCount(pTitle) > 0;

    public bool pAllRewardRedeemed => !pRedeemableRewardAvailable && pTitle.pProgress == 1;

    public virtual void SetupWidget(AchievementTitleInfo title)
    {
        (pData, m_BtnRedeem.pData) = (title, title);
        m_TxtTitleWidget.pText = title._TitleText.GetLocalizedString();
        m_Icon.pSprite = Library.Load<Sprite>(title._Icon);
        // The bar shows the progress within a level, while the text, trophy and sort key follow
        // the progress of the whole achievement.
        m_ProgressBar.pProgress = title.pRelativeLevelProgress;
        (m_TxtProgress.pText, m_TxtProgress.pVisible) = (title.pProgressText, title.pProgress < 1);
        // With pStars at 2, the stars at 0 and 1 are shown and the others hidden.
        for (var level = 0; level < m_Stars.Length; level++) m_Stars[level].pVisible = level < title.pStars;
        m_BtnRedeem.pVisible = title._Redeemable && pRedeemableRewardAvailable;
        m_RewardsPreview.Setup(title);
        if (m_BtnRedeem.pVisible) m_RewardsPreview.pVisible = false;
        m_Trophy.pTextureColor = title.pProgress == 1 ? Color.White : Shadow;
        UpdateSortValue();
        UpdateColor();
    }

    public virtual void LoadWidgetData()
    {
        if (mIsLoaded || pTitle._TrophyRewardItemID <= 0) return;
        mIsLoaded = true;
        ItemData.Load(pTitle._TrophyRewardItemID, (_, item, _) =>
        {
            // The row may be gone when the item arrives, and an item without an icon leaves the
            // trophy as it is.
            if (this != null && item?.IconName is { } picture) new TrophyPicture(picture) { pWidget = m_Trophy }.LoadResource();
        }, null);
    }

    /// <summary>
    /// A quarter done without a reward gives -1 + 125 = 124; complete with three rewards waiting
    /// gives 99 + 200 + 3 = 302; complete and claimed gives -1.
    /// </summary>
    protected virtual void UpdateSortValue()
    {
        pSortValue = pRedeemableRewardAvailable ? 99 : -1;
        if (!pAllRewardRedeemed) pSortValue += (int)((pTitle.pProgress + 1) * 100);
        if (pRedeemableRewardAvailable && pTitle.pProgress == 1) pSortValue += AchievementManager.GetRedeemableRewardCount(pTitle);
    }

    /// <summary>
    /// Completed is tested first and a waiting reward before progress, since a row with a reward
    /// would otherwise match the progress case.
    /// </summary>
    protected virtual void UpdateColor() => pColor =
        pAllRewardRedeemed ? m_ColorBGCompleted
        : pRedeemableRewardAvailable ? m_ColorBGClaimReward
        : pTitle.pProgress > 0 ? m_ColorBGInProgress
        : m_ColorBGNoProgress;
}
