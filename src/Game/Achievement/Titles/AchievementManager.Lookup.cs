namespace DEZidaz;

/// <summary>What is known, and the questions that screens ask about it.</summary>
public partial class AchievementManager
{
    public static List<AchievementTitleInfo> pAchievementInfoList { get; private set; } = [];

    /// <summary>None until the server has told them.</summary>
    public static AchievementTaskInfo[]? pAchievementTaskInfos { get; private set; }

    /// <summary>The child's standing, as the server tells it.</summary>
    public static List<UserAchievementTask> pUserAchievementTaskList { get; private set; } = [];

    /// <summary>The same by title.</summary>
    public static List<UserAchievementTaskInfo> pUserAchievementTaskInfoList =>
        [.. pAchievementInfoList.Select(title => title._AchievementTaskInfo).OfType<UserAchievementTaskInfo>()];

    /// <summary>Levels whose rewards wait.</summary>
    public static UserAchievementTaskRedeemableRewards RedeemableRewards { get; private set; } = new();

    /// <summary>What the latest level has brought.</summary>
    public static AchievementReward[]? pLastAcheivedRewards { get; private set; }

    /// <summary>Every task that something counts for.</summary>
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

    /// <summary>0 for a level of no title.</summary>
    public static int FindAchievementTaskGroupID(int inInfoID) =>
        pAchievementInfoList.Find(title => title._AchievementInfoIDs.Contains(inInfoID))?._ID ?? 0;

    public static AchievementTaskInfo? FindAchievementTaskInfo(int inInfoID) =>
        Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementInfoID == inInfoID);

    public static UserAchievementTaskInfo? FindUserAchievementTaskInfo(int inGroupID) =>
        FindAchievementTitleInfo(inGroupID)?._AchievementTaskInfo;

    public static UserAchievementTask? FindUserAchievementTask(int inGroupID) =>
        pUserAchievementTaskList.Find(task => task.AchievementTaskGroupID == inGroupID);

    /// <summary>What the child has counted for a task.</summary>
    public static int GetAchievementProgress(int inTaskID) =>
        Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementTaskID == inTaskID) is { } level
            ? Math.Max(FindUserAchievementTaskInfo(level.AchievementTaskGroupID)?._Counter ?? 0, 0)
            : 0;

    /// <summary>Null for a level that nothing waits for.</summary>
    public static RedeemInfo? GetRedeemInfo(int inInfoID) =>
        Array.Find(RedeemableRewards.RedeemableRewards ?? [], entry => entry.AchievementInfoID == inInfoID) is { } entry
            ? new RedeemInfo
            {
                _AchievementInfoID = inInfoID,
                _IsRedeemAvailable = true,
                _AchievementRewards = entry.AchievementTaskRewards,
            }
            : null;

    /// <summary>One for each level of the title.</summary>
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

    /// <summary>Says "redeemed" also if nothing was ever reached.</summary>
    public static RedeemStatus GetRedeemStatus(AchievementTitleInfo? inTitle) =>
        inTitle != null && GetRedeemableRewardCount(inTitle) > 0 ? RedeemStatus.Available : RedeemStatus.Redeemed;

    public static RedeemStatus GetRedeemStatus(UserAchievementTaskInfo inStanding) =>
        GetRedeemStatus(FindAchievementTitleInfo(inStanding._AchievementTaskGroupID));

    public static int GetRedeemableRewardCount(AchievementTitleInfo inTitle) =>
        inTitle._AchievementInfoIDs.Count(level => GetRedeemStatus(level) == RedeemStatus.Available);

    /// <summary>The first level that waits, from 0; also 0 without one.</summary>
    public static int GetFirstAvailableRedeemableIndex(int inGroupID) =>
        Math.Max(
            Array.FindIndex(FindAchievementTitleInfo(inGroupID)?._AchievementInfoIDs ?? [], level =>
                GetRedeemStatus(level) == RedeemStatus.Available
            ),
            0
        );

    /// <summary>0 if none waits.</summary>
    public static int GetFirstAvailableRedeemableAchievementInfoID(int inGroupID) =>
        Array.Find(FindAchievementTitleInfo(inGroupID)?._AchievementInfoIDs ?? [], level =>
            GetRedeemStatus(level) == RedeemStatus.Available
        );

    public static int GetRedeemableRewardAvailableCount() => pAchievementInfoList.Sum(GetRedeemableRewardCount);

    /// <summary>Titles whose trophy waits.</summary>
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

    /// <summary>The trophies that the child has won and fetched.</summary>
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
