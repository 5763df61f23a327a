namespace DEZidaz;

/// <summary>
/// Manager of the child's achievements: definitions, progress and rewards to claim. Steps are reported to the server, which counts them;
/// rewards that needn't be claimed by hand are redeemed automatically.
/// </summary>
public partial class AchievementManager : Component
{
    private const string Table = "achievements";

    private static readonly HashSet<int> mRedeeming = [];
    private static int mAwaited;
    private static (object Login, string? Level) mTried;
    private static bool mAllSucceeded = true;
    private static bool mAreStepsLeft;

    static AchievementManager() => Stage.Resetting += ResetData;

    /// <summary>Raised when all replies have arrived; false if a request has failed.</summary>
    public static event Action<bool>? OnAchievmentReady;

    [Living]
    public static AchievementManager? pInstance
    {
        get => field.OrNull();
        private set;
    }

    public static RedeemBehavior pRedeemBehavior { get; private set; } = RedeemBehavior.RedeemSequentially;

    public static bool IsDirty { get; private set; } = true;

    public static bool pIsReady => pAchievementInfoList.Count > 0 && pAchievementTaskInfos != null && !IsDirty;

    /// <summary>True while no request is pending, so that the cache matches the server.</summary>
    public static bool pIsUpToDate => pIsReady && mAwaited == 0;

    /// <summary>Token that changes with each child, so that late replies for the previous one are recognized.</summary>
    private protected static object pLogin { get; private set; } = new();

    /// <summary>Reports one step of a task.</summary>
    public static void SetAchievement(int inTaskID) => SetAchievement(inTaskID, 0);

    public static void SetAchievement(int inTaskID, int inAmount) =>
        SetAchievement(new TaskSetRequestData(inTaskID, inAmount));

    public static void SetAchievement(TaskSetRequestData inTask) => SetAchievement([inTask]);

    /// <summary>Reports one step by the name of the event.</summary>
    public static void SetAchievement(string inName)
    {
        if (AchievementNameIDMapConfig.pInstance is { } names)
            names.SetAchievement(inName);
        else
            ZVDebug.LogError("Achievement string to ID map not initialized ");
    }

    public static void SetAchievement(List<TaskSetRequestData> inTasks)
    {
        var login = pLogin;
        AchievementTask[] tasks =
        [
            .. inTasks
                .Where(task => task._TaskID > 0)
                .Select(task => new AchievementTask(task._TaskID, points: task._Amount)),
        ];
        var left = tasks.Length;
        var isAccepted = false;
        UserAchievementTask.Set(tasks, (_, success, _) =>
        {
            if (!ReferenceEquals(login, pLogin))
                return;
            isAccepted |= success;
            IsDirty |= success || !UnsentTasks.pIsEmpty;
            if (--left == 0 && isAccepted)
                RefreshRewards(false);
        });
    }

    /// <summary>Reloads progress and rewards if they are out of date, or if forced to.</summary>
    public static void RefreshRewards(bool inForce)
    {
        if (mAwaited > 0 || !IsDirty && !inForce || UserInfo.pInstance?.UserID is not { } child)
            return;
        IsDirty = false;
        mAwaited = pAchievementTaskInfos == null ? 3 : 2;
        var login = pLogin;
        int[] tasks = [.. pAchievementTaskIDList];
        if (pAchievementTaskInfos == null)
        {
            AchievementService.GetAchievementTaskInfo(
                tasks,
                Reply<ArrayOfAchievementTaskInfo>.Then(infos =>
                    Take(login, infos != null, () => pAchievementTaskInfos = infos!.AchievementTaskInfos ?? [])
                ),
                null
            );
        }
        UserAchievementTask.Get(child, tasks, (_, standings) =>
            Take(login, standings != null, () => TakeStandings(standings!.UserAchievementTask ?? []))
        );
        AchievementService.GetTaskRedeemableRewards(
            tasks,
            Reply<UserAchievementTaskRedeemableRewards>.Then(rewards =>
                Take(login, rewards != null, () => RedeemableRewards = rewards!)
            ),
            null
        );
    }

    /// <summary>Claims the reward of a level. The callback is always called; its rewards are null if nothing was claimed.</summary>
    public static void RedeemReward(int inAchievementInfoID, RedeemRewardEventHandler? inCallback = null)
    {
        if (GetRedeemStatus(inAchievementInfoID) != RedeemStatus.Available || !mRedeeming.Add(inAchievementInfoID))
        {
            inCallback?.Invoke(null, inAchievementInfoID);
            return;
        }
        AchievementReward[]? rewards = null;
        var login = pLogin;
        // The reward changes balance and inventory, so the request is queued with the others that do.
        OwnershipCalls.Run(
            reply =>
            {
                AchievementService.RedeemUserAchievementTaskReward(inAchievementInfoID, reply, null);
                return true;
            },
            Reply<RedeemUserAchievementTaskResponse>.Then(answer =>
            {
                if (!ReferenceEquals(login, pLogin))
                    return;
                mRedeeming.Remove(inAchievementInfoID);
                // After a failed request only the server knows whether the reward was paid. After any reply it can't be claimed again.
                if (answer == null)
                    CommonInventoryData.pInstance?.AskAgain();
                else
                    RedeemableRewards.RedeemableRewards = Array.FindAll(
                        RedeemableRewards.RedeemableRewards ?? [],
                        entry => entry.AchievementInfoID != inAchievementInfoID
                    );
                if (answer is { Success: true })
                    AddRewards(pLastAcheivedRewards = rewards = answer.AchievementRewards ?? [], false, false);
                inCallback?.Invoke(rewards, inAchievementInfoID);
            })
        );
    }

    /// <summary>Claims the first completed level of a task; the next call claims the next one.</summary>
    public static void RedeemAllReward(UserAchievementTask inTask, RedeemRewardEventHandler? inCallback) =>
        RedeemReward(GetFirstAvailableRedeemableAchievementInfoID(inTask.AchievementTaskGroupID), inCallback);

    /// <summary>Updates the local state for rewards that the server has granted. The reward manager can show them, too.</summary>
    public static void AddRewards(AchievementReward[]? inRewards, bool inUseRewardManager, bool inShowNow)
    {
        if (inRewards == null)
            return;
        var isShown = inUseRewardManager && !RewardManager.pDisabled;
        foreach (var reward in inRewards)
            if (!isShown || reward.PointTypeID == RewardType.Item)
                RewardManager.Credit(reward);
        if (isShown)
            RewardManager.SetReward(inRewards, inShowNow);
    }

    /// <summary>Clears all data. Called when the child logs out.</summary>
    public static void ResetData()
    {
        pLogin = new object();
        mRedeeming.Clear();
        pAchievementInfoList = [];
        pAchievementTaskInfos = null;
        RedeemableRewards = new UserAchievementTaskRedeemableRewards();
        pLastAcheivedRewards = null;
        pUserAchievementTaskList = [];
        mAwaited = 0;
        mAllSucceeded = true;
        mAreStepsLeft = false;
        IsDirty = true;
        OnAchievmentReady = null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        pInstance = this;
    }

    protected override void Update()
    {
        // Achievements depend on the school year, which is known once the child's data is loaded.
        if (!UserInfo.pIsReady)
            return;
        if (pAchievementInfoList.Count == 0)
            ReadTitles();
        // Failed requests are retried with the next step, and once in each scene that the child enters.
        if (!IsDirty && !mAreStepsLeft || mAwaited > 0 || mTried == (pLogin, ResourceManager.pCurrentLevel))
            return;
        mTried = (pLogin, ResourceManager.pCurrentLevel);
        mAreStepsLeft = false;
        RefreshRewards(true);
    }

    /// <summary>Called when all requested data has arrived.</summary>
    protected virtual void OnAllReady()
    {
        foreach (var title in pAchievementInfoList)
            if (!title._Redeemable)
                Array.ForEach(title._AchievementInfoIDs, level => RedeemReward(level));
        var login = pLogin;
        UserAchievementTask.SetUnsent(hasArrived =>
        {
            if (!ReferenceEquals(login, pLogin))
                return;
            mAreStepsLeft |= !hasArrived;
            IsDirty |= hasArrived;
            RefreshRewards(false);
        });
    }

    private static void ReadTitles()
    {
        var config = AchievementConfig.Read(Library.Load<TextAsset>(Table)!.Text, ProductSettingsZVQ.pGrade);
        pAchievementInfoList = config._AchievementInfoList;
        pRedeemBehavior = config._RedeemBehavior;
        AchievementNameIDMapConfig.Intialize(config._AchievementNameIDList);
        StoreAchievementConfig.Intialize(config._StoreAchievementData);
    }

    private static void Take(object login, bool isUsable, Action take)
    {
        if (!ReferenceEquals(login, pLogin))
            return;
        mAllSucceeded &= isUsable;
        if (isUsable)
            take();
        else
            ZVDebug.LogError("ERROR: Unable to fetch user achievements!");
        if (--mAwaited > 0)
            return;
        var succeeded = mAllSucceeded;
        mAllSucceeded = true;
        if (IsDirty)
        {
            RefreshRewards(false);
            return;
        }
        IsDirty = !succeeded;
        OnAchievmentReady?.Invoke(succeeded);
        if (succeeded)
            pInstance?.OnAllReady();
    }

    private static void TakeStandings(UserAchievementTask[] standings)
    {
        pUserAchievementTaskList = [.. standings];
        foreach (var standing in standings)
        {
            if (FindAchievementTitleInfo(standing.AchievementTaskGroupID) is not { } title)
                continue;
            title._AchievementTaskInfo = new UserAchievementTaskInfo
            {
                _AchievementTaskGroupID = standing.AchievementTaskGroupID,
                _Level = (standing.NextLevel ?? 1) - 1,
                _Counter = standing.AchievedQuantity ?? 0,
                _CountRemForNext = standing.QuantityRequired ?? 0,
                _Rewards = standing.NextLevelAchievementRewards,
            };
        }
    }
}
