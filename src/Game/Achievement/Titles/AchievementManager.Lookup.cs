namespace DEZidaz;

/// <summary>Cached achievements, and the queries that screens run on them.</summary>
public partial class AchievementManager
{
    public static List<AchievementTitleInfo> pAchievementInfoList { get; private set; } = [];

    /// <summary>Definitions of all levels; null until the server has sent them.</summary>
    public static AchievementTaskInfo[]? pAchievementTaskInfos { get; private set; }

    /// <summary>Progress of the child as the server reports it.</summary>
    public static List<UserAchievementTask> pUserAchievementTaskList { get; private set; } = [];

    /// <summary>Progress of the child, one entry per achievement.</summary>
    public static List<UserAchievementTaskInfo> pUserAchievementTaskInfoList =>
        [.. pAchievementInfoList.Select(title => title._AchievementTaskInfo).OfType<UserAchievementTaskInfo>()];

    /// <summary>Rewards of completed levels that can be claimed.</summary>
    public static UserAchievementTaskRedeemableRewards RedeemableRewards { get; private set; } = new();

    /// <summary>Rewards of the level that was claimed last.</summary>
    public static AchievementReward[]? pLastAcheivedRewards { get; private set; }

    /// <summary>Ids of all tasks that an event or a purchase counts for.</summary>
    public static List<int> pAchievementTaskIDList
    {
        get
        {
            var ids = new List<int>();
            AchievementNameIDMapConfig.pInstance?.AddAchievementTaskIDToList(ids);
            StoreAchievementConfig.pInstance?.AddAchievementTaskIDToList(ids);
            return ids;
        }
    }

    public static void ClearRewards() => pLastAcheivedRewards = null;

    public static AchievementTitleInfo? FindAchievementTitleInfo(int inGroupID) =>
        pAchievementInfoList.Find(title => title._ID == inGroupID);

    /// <summary>Returns the achievement to which a level belongs, or 0.</summary>
    public static int FindAchievementTaskGroupID(int inInfoID) =>
        pAchievementInfoList.Find(title => title._AchievementInfoIDs.Contains(inInfoID))?._ID ?? 0;

    public static AchievementTaskInfo? FindAchievementTaskInfo(int inInfoID) =>
        Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementInfoID == inInfoID);

    public static UserAchievementTaskInfo? FindUserAchievementTaskInfo(int inGroupID) =>
        FindAchievementTitleInfo(inGroupID)?._AchievementTaskInfo;

    public static UserAchievementTask? FindUserAchievementTask(int inGroupID) =>
        pUserAchievementTaskList.Find(task => task.AchievementTaskGroupID == inGroupID);

    /// <summary>Returns the number of steps counted for a task.</summary>
    public static int GetAchievementProgress(int inTaskID) =>
        Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementTaskID == inTaskID) is { } level
            ? Math.Max(FindUserAchievementTaskInfo(level.AchievementTaskGroupID)?._Counter ?? 0, 0)
            : 0;

    /// <summary>Returns the rewards to claim for a level, or null if there are none.</summary>
    public static RedeemInfo? GetRedeemInfo(int inInfoID) =>
        Array.Find(RedeemableRewards.RedeemableRewards ?? [], entry => entry.AchievementInfoID == inInfoID) is { } entry
            ? new RedeemInfo
            {
                _AchievementInfoID = inInfoID,
                _IsRedeemAvailable = true,
                _AchievementRewards = entry.AchievementTaskRewards,
            }
            : null;

    /// <summary>Returns one entry for each level of the achievement.</summary>
    public static List<RedeemInfo>? GetRedeemInfoForAchivementTitle(AchievementTitleInfo? inTitle) =>
        inTitle == null
            ? null
            :
            [
                .. inTitle._AchievementInfoIDs.Select(level =>
                    GetRedeemInfo(level) ?? new RedeemInfo { _AchievementInfoID = level }
                ),
            ];

    public static RedeemStatus GetRedeemStatus(int inInfoID) =>
        GetRedeemInfo(inInfoID) != null ? RedeemStatus.Available : RedeemStatus.NotAvailable;

    /// <summary>Returns Redeemed if there is nothing to claim, even if no level has been completed.</summary>
    public static RedeemStatus GetRedeemStatus(AchievementTitleInfo? inTitle) =>
        inTitle != null && GetRedeemableRewardCount(inTitle) > 0 ? RedeemStatus.Available : RedeemStatus.Redeemed;

    public static RedeemStatus GetRedeemStatus(UserAchievementTaskInfo inStanding) =>
        GetRedeemStatus(FindAchievementTitleInfo(inStanding._AchievementTaskGroupID));

    public static int GetRedeemableRewardCount(AchievementTitleInfo inTitle) =>
        inTitle._AchievementInfoIDs.Count(level => GetRedeemStatus(level) == RedeemStatus.Available);

    /// <summary>Returns the index of the first level with a reward to claim; also 0 if there is none.</summary>
    public static int GetFirstAvailableRedeemableIndex(int inGroupID) =>
        Math.Max(
            Array.FindIndex(FindAchievementTitleInfo(inGroupID)?._AchievementInfoIDs ?? [], level =>
                GetRedeemStatus(level) == RedeemStatus.Available
            ),
            0
        );

    /// <summary>Returns the id of the first level with a reward to claim, or 0.</summary>
    public static int GetFirstAvailableRedeemableAchievementInfoID(int inGroupID) =>
        Array.Find(FindAchievementTitleInfo(inGroupID)?._AchievementInfoIDs ?? [], level =>
            GetRedeemStatus(level) == RedeemStatus.Available
        );

    public static int GetRedeemableRewardAvailableCount() => pAchievementInfoList.Sum(GetRedeemableRewardCount);

    /// <summary>Returns the number of achievements whose trophy can be claimed.</summary>
    public static int GetRedeemableTrophyCount() =>
        pAchievementInfoList.Count(title =>
            title._AchievementInfoIDs is [.., var last] && GetRedeemStatus(last) == RedeemStatus.Available
        );

    public static List<UserAchievementTask> GetRedeemableRewardAvailableAchievements() =>
        pIsReady
            ? pUserAchievementTaskList.FindAll(task =>
                GetRedeemStatus(FindAchievementTitleInfo(task.AchievementTaskGroupID)) == RedeemStatus.Available
            )
            : [];

    public static int GetRedeemableRewardAvailableAchievementsCount() =>
        GetRedeemableRewardAvailableAchievements().Count;

    /// <summary>Returns the item ids of the trophies that the child has won and claimed.</summary>
    public static List<int> GetRewardedTrophyItemList() =>
        [.. pAchievementInfoList.Where(IsWon).Select(title => title._TrophyRewardItemID).Distinct()];

    // Trophies of earlier school years count, too.
    private static bool IsWon(AchievementTitleInfo title) =>
        title._TrophyRewardItemID > 0
        && (
            CommonInventoryData.pInstance?.GetQuantity(title._TrophyRewardItemID) > 0
            || (
                title._Redeemable
                    ? title.pRelativeLevelProgress == 1 && GetRedeemStatus(title) == RedeemStatus.Redeemed
                    : title.pProgress == 1
            )
        );
}
