/*
 * Shows one achievement and keeps the row's sort key and colours in step with its state.
 * SetupWidget stores the title in pData, which pTitle and all the state properties read, so it has
 * to run before anything else here. It then places the stars, fills the reward preview, and
 * computes the sort key and colours from mRedeemRewardAvailable and the progress. The trophy's
 * model comes separately: LoadWidgetData requests it, and TrophyItemPreviewLoadedEventHandler
 * attaches it when it arrives.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Row of the achievements screen: name, a star per level, progress, and the rewards of the next level.</summary>
public class TaskPreviewWidget : UIWidget
{
    public UIWidget m_Icon;
    public UIWidget m_TxtTitleWidget;
    public UIWidget? m_TxtDescriptionWidget;
    public UIWidget? m_TxtProgress;
    public UIProgressBar m_ProgressBar;
    public RewardsPreviewWidget m_RewardsPreview;
    public UIWidget m_BtnRedeem;
    public UIWidget m_BtnPlay;

    /// <summary>Template for a level's star, copied into <see cref="m_IconTrophyParent"/>.</summary>
    public ProgressStarWidget m_IconTrophyTemplate;
    public SceneObject m_IconTrophyParent;

    /// <summary>Layouts of the stars: the first for achievements with one level, the second for two, and so on.</summary>
    public TrophyPlacementData[] m_TrophyPlacements = [];
    public UIWidget m_LoadingTrophyWidget;

    /// <summary>Parent of the trophy's model.</summary>
    public SceneObject m_ItemMarker;
    public Vector3 m_Rotation;
    public Color m_ColorBGNoProgress = Color.White;
    public Color m_ColorBGClaimReward = new(0, 0, 1, 1);
    public Color m_ColorBGInProgress = new(0, 0, 1, 1);
    public Color m_ColorBGCompleted = new(.5f, .5f, .5f, 1);
    public Color m_ColorTitleNoProgress = Color.White;
    public Color m_ColorTitleClaimReward = new(0, 0, 1, 1);
    public Color m_ColorTitleInProgress = new(0, 0, 1, 1);
    public Color m_ColorTitleCompleted = new(.5f, .5f, .5f, 1);
    public Color m_ColorTrophyAchieved = new(1, 235 / 255f, 4 / 255f, 1);
    public Color m_ColorTrophyNotAchieved = new(.5f, .5f, .5f, 1);

    /// <summary>
    /// Set when the item's data has arrived; from then on LoadWidgetData does nothing.
    /// </summary>
    protected TrophyItemData? mTrophyItemData;
    /// <summary>
    /// Refreshed only by SetupWidget, so the properties below show the state as of its last call.
    /// </summary>
    protected bool mRedeemRewardAvailable;

    public AchievementTitleInfo pTitle => (AchievementTitleInfo)pData!;

    /// <summary>Sort key, highest first: rewards to claim, then the achievements closest to completion, and completed ones last.</summary>
    public int pSortValue { get; private set; }

    public virtual bool pRedeemableRewardAvailable => mRedeemRewardAvailable;

    /// <summary>
    /// Progress is complete and a reward still waits, which may be that of an earlier star.
    /// </summary>
    public bool pRedeemableTrophyRewardAvailable => mRedeemRewardAvailable && pTitle.pProgress == 1;

    public bool pAllRewardRedeemed => !mRedeemRewardAvailable && pTitle.pProgress == 1;

    /// <summary>
    /// Both ends are excluded: a row at 0 hasn't been started, and one at 1 is complete.
    /// </summary>
    public bool pIsInProgressState => !mRedeemRewardAvailable && pTitle.pProgress is > 0 and < 1;

    /// <summary>Shows an achievement. Called again after a reward has been claimed.</summary>
    public virtual void SetupWidget(AchievementTitleInfo title)
    {
        // Names and icon are set only the first time; later calls refresh just what a claim can
        // change.
        if (pData is null)
        {
            m_TxtTitleWidget.pText = title._TitleText.GetLocalizedString();
            if (m_TxtDescriptionWidget != null)
                m_TxtDescriptionWidget.pText = title._DescriptionText.GetLocalizedString();
            m_Icon.pSprite = Library.Load<Sprite>(title._Icon);
        }
        // Has to come before SetupTrophies, UpdateSortValue and UpdateColor, which read the title
        // through pTitle.
        pData = title;
        m_BtnPlay.pData = title;
        m_BtnRedeem.pData = title;
        mRedeemRewardAvailable = AchievementManager.GetRedeemStatus(title) == RedeemStatus.Available;
        m_ProgressBar.pProgress = title.pProgress;
        m_ProgressBar.pVisible = title.pProgress != 1;
        if (m_TxtProgress != null)
        {
            m_TxtProgress.pText = title.pProgressText;
            m_TxtProgress.pVisible = title.pProgress != 1;
        }
        SetupTrophies();
        m_BtnRedeem.pVisible = title._Redeemable && mRedeemRewardAvailable;
        // A waiting reward takes the place of the preview; otherwise Setup decides for itself
        // whether there is something to show.
        if (mRedeemRewardAvailable)
            m_RewardsPreview.pVisible = false;
        else
            m_RewardsPreview.Setup(title._ID);
        UpdateSortValue();
        UpdateColor();
    }

    /// <summary>Lazy loading: loads the trophy's model when the row comes into view.</summary>
    public virtual void LoadWidgetData()
    {
        // An id of zero or less means that the achievement has no trophy to load.
        if (mTrophyItemData != null || pTitle._TrophyRewardItemID <= 0)
            return;
        m_LoadingTrophyWidget.pVisible = true;
        ItemData.Load(
            pTitle._TrophyRewardItemID,
            (_, item, _) =>
            {
                // The row may have been destroyed in the meantime. Two calls made before the first
                // reply both start a load, and the reply that comes second is dropped here. If the
                // item is null the field stays null, so a later call tries again.
                if (this == null || item == null || mTrophyItemData != null)
                    return;
                mTrophyItemData = new TrophyItemData(item, TrophyItemPreviewLoadedEventHandler);
                mTrophyItemData.LoadResource();
            },
            null
        );
    }

    /// <summary>
    /// A waiting reward starts from 99 instead of -1, and a row that isn't finished adds 100 to 200
    /// for its progress. Half done without a reward gives -1 + 150 = 149, and with a reward 99 +
    /// 150 = 249. Complete with two rewards waiting gives 99 + 200 + 2 = 301, while complete and
    /// fully claimed stays at -1. The lowest value with a reward, 199, is still above an unfinished
    /// row without one.
    /// </summary>
    protected virtual void UpdateSortValue()
    {
        pSortValue = pRedeemableRewardAvailable ? 99 : -1;
        if (!pAllRewardRedeemed)
            pSortValue += (int)((pTitle.pProgress + 1) * 100);
        if (pRedeemableTrophyRewardAvailable)
            pSortValue += AchievementManager.GetRedeemableRewardCount(pTitle);
    }

    /// <summary>
    /// The order of the cases matters: a row with a waiting reward usually has progress too, and
    /// must get the claim colours rather than those for progress.
    /// </summary>
    protected virtual void UpdateColor() =>
        (pColor, m_TxtTitleWidget.pTextColor) =
            pAllRewardRedeemed ? (m_ColorBGCompleted, m_ColorTitleCompleted)
            : pRedeemableRewardAvailable ? (m_ColorBGClaimReward, m_ColorTitleClaimReward)
            : pTitle.pProgress > 0 ? (m_ColorBGInProgress, m_ColorTitleInProgress)
            : (m_ColorBGNoProgress, m_ColorTitleNoProgress);

    protected virtual void TrophyItemPreviewLoadedEventHandler(bool success, TrophyItemData loaded)
    {
        // The row was destroyed during the load, so no one would take over the model; it is
        // destroyed here instead of being left in the scene.
        if (this == null)
        {
            if (loaded.pItemGeometry != null)
                Destroy(loaded.pItemGeometry);
            return;
        }
        m_LoadingTrophyWidget.pVisible = false;
        if (!success || loaded.pItemGeometry.OrNull() is not { } trophy)
            return;
        // The transform is reset after the change of parent, so that the model sits exactly on the
        // marker, turned only by m_Rotation.
        trophy.SetParent(m_ItemMarker, keepWorld: false);
        trophy.Transform.LocalPosition = Vector3.Zero;
        trophy.Transform.LocalScale = Vector3.One;
        trophy.Transform.LocalRotation = Maths.Turn(m_Rotation.X, m_Rotation.Y, m_Rotation.Z);
    }

    /// <summary>
    /// Creates the stars that are still missing, then colours the earned ones. Stars are recognised
    /// by name, so repeated calls add no duplicates.
    /// </summary>
    protected virtual void SetupTrophies()
    {
        var levels = pTitle._AchievementInfoIDs.Length;
        m_IconTrophyTemplate.pVisible = false;
        // Without a layout for this number of levels no stars are created or updated.
        if (levels == 0 || levels > m_TrophyPlacements.Length)
            return;
        for (var level = 0; level < levels; level++)
        {
            if (FindStar(level) != null)
                continue;
            var star = (ProgressStarWidget)m_IconTrophyTemplate.Duplicate(true);
            star.Name = StarName(level);
            star.Owner.SetParent(m_IconTrophyParent, keepWorld: false);
            // The layouts are indexed by number of levels minus one: with three levels, the second
            // star takes entry 1 of layout 2. A layout therefore needs at least as many entries as
            // it has levels.
            var place = m_TrophyPlacements[levels - 1]._TrophySizePositionData[level];
            star.pSize = place._Size;
            star.pAnchoredPosition = new Vector3(place._Positions, 0);
            star.pColor = m_ColorTrophyNotAchieved;
            star.pVisible = true;
            star.SetupColor(m_ColorTrophyAchieved);
        }
        UpdateTrophies();
    }

    /// <summary>
    /// Only earned stars are touched: with pStars at 2 of 3, levels 0 and 1 get the earned look and
    /// level 2 keeps its colour. Animate is called with false as well, which stops the pulse of a
    /// star whose reward has been claimed.
    /// </summary>
    protected virtual void UpdateTrophies()
    {
        for (var level = 0; level < pTitle._AchievementInfoIDs.Length; level++)
        {
            if (level >= pTitle.pStars || FindStar(level) is not { } star)
                continue;
            star.SetColor();
            star.Animate(
                AchievementManager.GetRedeemStatus(pTitle._AchievementInfoIDs[level]) == RedeemStatus.Available
            );
        }
    }

    private static string StarName(int level) => "Trophy_" + level.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Null until SetupTrophies has created the star for this level.
    /// </summary>
    private ProgressStarWidget? FindStar(int level) =>
        m_IconTrophyParent.FindChild(StarName(level)) is { } star ? star.Get<ProgressStarWidget>() : null;
}
