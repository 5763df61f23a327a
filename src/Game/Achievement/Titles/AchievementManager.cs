namespace DEZidaz;

/// <summary>
/// What the child has achieved: the titles, how far it has come with each, and what waits for it. Reports go to the server, which
/// counts; rewards of titles that nobody has to fetch by hand are given as soon as they are known.
/// </summary>
public class AchievementManager : Component
{
    private const string Table = "achievements";

    private static readonly HashSet<int> mRedeeming = [];
    private static UserAchievementTaskRedeemableReward[] mRedeemable = [];
    private static object mLogin = new();
    private static int mAwaited;

    static AchievementManager() => Stage.Resetting += ResetData;

    public static event Action? OnAchievmentReady;

    public static List<AchievementTitleInfo> pAchievementInfoList { get; private set; } = [];

    /// <summary>None until the server has told them.</summary>
    public static AchievementTaskInfo[]? pAchievementTaskInfos { get; private set; }

    public static bool IsDirty { get; private set; } = true;

    public static bool pIsReady => pAchievementInfoList.Count > 0 && pAchievementTaskInfos != null && !IsDirty;

    private static int[] TaskIDs => [.. pAchievementInfoList.Select(title => title._ID)];

    /// <summary>One step of a task.</summary>
    public static void SetAchievement(int inTaskID) => SetAchievement([new TaskSetRequestData(inTaskID, 0)]);

    public static void SetAchievement(int inTaskID, int inAmount) => SetAchievement([new TaskSetRequestData(inTaskID, inAmount)]);

    public static void SetAchievement(List<TaskSetRequestData> inTasks)
    {
        var login = mLogin;
        AchievementTask[] tasks = [.. inTasks.Where(task => task._TaskID > 0).Select(task => new AchievementTask(task._TaskID, points: task._Amount))];
        var left = tasks.Length;
        UserAchievementTask.Set(tasks, (_, success, _) =>
        {
            if (!ReferenceEquals(login, mLogin)) return;
            IsDirty |= success;
            if (--left == 0) RefreshRewards(false);
        });
    }

    /// <summary>Loads what is missing or has changed.</summary>
    public static void RefreshRewards(bool inForce)
    {
        if (mAwaited > 0 || !IsDirty && !inForce || UserInfo.pInstance?.UserID is not { } child) return;
        IsDirty = false;
        mAwaited = pAchievementTaskInfos == null ? 3 : 2;
        var login = mLogin;
        if (pAchievementTaskInfos == null)
        {
            AchievementService.GetAchievementTaskInfo(TaskIDs, (_, serviceEvent, _, result, _) =>
                Take(login, serviceEvent, result is ArrayOfAchievementTaskInfo, () => pAchievementTaskInfos = ((ArrayOfAchievementTaskInfo)result!).AchievementTaskInfos ?? []), null);
        }
        UserAchievementTask.Get(child, TaskIDs, (serviceEvent, tasks) => Take(login, serviceEvent, tasks != null, () => Array.ForEach(tasks!.UserAchievementTask ?? [], TakeStanding)));
        AchievementService.GetTaskRedeemableRewards(TaskIDs, (_, serviceEvent, _, result, _) =>
            Take(login, serviceEvent, result is UserAchievementTaskRedeemableRewards, () => mRedeemable = ((UserAchievementTaskRedeemableRewards)result!).RedeemableRewards ?? []), null);
    }

    /// <summary>The callback always comes; with no rewards if there was nothing to have.</summary>
    public static void RedeemReward(int inAchievementInfoID, Action<AchievementReward[]?, int>? inCallback = null)
    {
        if (GetRedeemStatus(inAchievementInfoID) != RedeemStatus.Available || !mRedeeming.Add(inAchievementInfoID))
        {
            inCallback?.Invoke(null, inAchievementInfoID);
            return;
        }
        AchievementReward[]? rewards = null;
        var login = mLogin;
        // Coins and things come with it, so it waits for its turn.
        OwnershipCalls.Run(
            reply =>
            {
                AchievementService.RedeemUserAchievementTaskReward(inAchievementInfoID, reply, null);
                return true;
            },
            (_, _, _, result, _) =>
            {
                if (!ReferenceEquals(login, mLogin)) return;
                mRedeeming.Remove(inAchievementInfoID);
                if (result is RedeemUserAchievementTaskResponse { Success: true } answer)
                {
                    mRedeemable = [.. mRedeemable.Where(entry => entry.AchievementInfoID != inAchievementInfoID)];
                    foreach (var reward in rewards = answer.AchievementRewards ?? []) RewardManager.Credit(reward);
                }
                inCallback?.Invoke(rewards, inAchievementInfoID);
            });
    }

    public static AchievementTitleInfo? FindAchievementTitleInfo(int inGroupID) => pAchievementInfoList.Find(title => title._ID == inGroupID);

    public static int FindAchievementTaskGroupID(int inInfoID) => pAchievementInfoList.Find(title => title._AchievementInfoIDs.Contains(inInfoID))?._ID ?? 0;

    public static AchievementTaskInfo? FindAchievementTaskInfo(int inInfoID) => Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementInfoID == inInfoID);

    /// <summary>What the child has counted for a task.</summary>
    public static int GetAchievementProgress(int inTaskID) =>
        Array.Find(pAchievementTaskInfos ?? [], level => level.AchievementTaskID == inTaskID) is { } level ? Math.Max(FindAchievementTitleInfo(level.AchievementTaskGroupID)?._AchievementTaskInfo?._Counter ?? 0, 0) : 0;

    public static RedeemStatus GetRedeemStatus(int inInfoID) => Array.Exists(mRedeemable, entry => entry.AchievementInfoID == inInfoID) ? RedeemStatus.Available : RedeemStatus.NotAvailable;

    public static int GetRedeemableRewardCount(AchievementTitleInfo inTitle) => inTitle._AchievementInfoIDs.Count(level => GetRedeemStatus(level) == RedeemStatus.Available);

    public static int GetRedeemableRewardAvailableCount() => pAchievementInfoList.Sum(GetRedeemableRewardCount);

    /// <summary>The trophies that the child has won.</summary>
    public static List<int> GetRewardedTrophyItemList() =>
        [.. pAchievementInfoList.Where(title => title._TrophyRewardItemID > 0 && title.pRelativeLevelProgress == 1 && GetRedeemableRewardCount(title) == 0).Select(title => title._TrophyRewardItemID).Distinct()];

    /// <summary>The child leaves.</summary>
    public static void ResetData()
    {
        mLogin = new object();
        mRedeeming.Clear();
        (pAchievementInfoList, pAchievementTaskInfos, mRedeemable, mAwaited, IsDirty) = ([], null, [], 0, true);
        OnAchievmentReady = null;
    }

    protected override void Update()
    {
        if (pAchievementInfoList.Count == 0) ReadTitles();
        // A refresh that has failed is tried again when there is something new.
        if (pAchievementTaskInfos == null && mAwaited == 0 && UserInfo.pIsReady) RefreshRewards(false);
    }

    private static void ReadTitles()
    {
        var config = AchievementConfig.Read(Library.Load<TextAsset>(Table)!.Text);
        pAchievementInfoList = config._AchievementInfoList;
        AchievementNameIDMapConfig.Intialize(config._AchievementNameIDList);
    }

    private static void Take(object login, ServiceEvent serviceEvent, bool isUsable, Action take)
    {
        if (!ReferenceEquals(login, mLogin) || serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR)) return;
        if (isUsable) take();
        else ZVDebug.LogError("ERROR: Unable to fetch user achievements!");
        if (--mAwaited > 0) return;
        if (IsDirty)
        {
            RefreshRewards(false);
            return;
        }
        OnAchievmentReady?.Invoke();
        CatchUpWithMaps();
        foreach (var title in pAchievementInfoList)
            if (!title._Redeemable) Array.ForEach(title._AchievementInfoIDs, level => RedeemReward(level));
    }

    // A lesson may have been finished while the server was away.
    private static void CatchUpWithMaps()
    {
        var missing = new List<TaskSetRequestData>();
        foreach (var (index, map) in (UserProductMap.pProductMapData?.SubGroup ?? []).Index())
        {
            var title = FindAchievementTitleInfo(AchievementNameIDMapConfig.GetAchievement($"Map_{index}"));
            var steps = map.GetNumSubProductCompleted() - title?._AchievementTaskInfo?._Counter;
            if (title?._AchievementTaskInfo is { _CountRemForNext: > 0 } && steps > 0) missing.Add(new TaskSetRequestData(title._ID, steps.Value));
        }
        if (missing.Count > 0) SetAchievement(missing);
    }

    private static void TakeStanding(UserAchievementTask task)
    {
        if (FindAchievementTitleInfo(task.AchievementTaskGroupID) is not { } title) return;
        title._AchievementTaskInfo = new UserAchievementTaskInfo
        {
            _AchievementTaskGroupID = task.AchievementTaskGroupID,
            _Level = (task.NextLevel ?? 1) - 1,
            _Counter = task.AchievedQuantity ?? 0,
            _CountRemForNext = task.QuantityRequired ?? 0,
            _Rewards = task.NextLevelAchievementRewards,
        };
    }
}
