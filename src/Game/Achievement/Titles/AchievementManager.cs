namespace DEZidaz;

/// <summary>
/// What the child has achieved: the titles, how far it has come with each, and what waits for it. Reports go to the server, which
/// counts; rewards of titles that nobody has to fetch by hand are given as soon as they are known.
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

    /// <summary>All answers are there; false if one of them failed.</summary>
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

    /// <summary>Nothing is asked for: what is known here is what the server knows.</summary>
    public static bool pIsUpToDate => pIsReady && mAwaited == 0;

    /// <summary>Another one for each child that comes.</summary>
    private protected static object pLogin { get; private set; } = new();

    /// <summary>One step of a task.</summary>
    public static void SetAchievement(int inTaskID) => SetAchievement(inTaskID, 0);

    public static void SetAchievement(int inTaskID, int inAmount) =>
        SetAchievement(new TaskSetRequestData(inTaskID, inAmount));

    public static void SetAchievement(TaskSetRequestData inTask) => SetAchievement([inTask]);

    /// <summary>By the name of what has happened.</summary>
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

    /// <summary>Loads what is missing or has changed.</summary>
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

    /// <summary>The callback always comes; with no rewards if there was nothing to have.</summary>
    public static void RedeemReward(int inAchievementInfoID, RedeemRewardEventHandler? inCallback = null)
    {
        if (GetRedeemStatus(inAchievementInfoID) != RedeemStatus.Available || !mRedeeming.Add(inAchievementInfoID))
        {
            inCallback?.Invoke(null, inAchievementInfoID);
            return;
        }
        AchievementReward[]? rewards = null;
        var login = pLogin;
        // Coins and things come with it, so it waits for its turn.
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
                // Without an answer only the server knows whether it was paid; what was paid before waits no more.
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

    /// <summary>The first level of a title that waits; the next one with the next call.</summary>
    public static void RedeemAllReward(UserAchievementTask inTask, RedeemRewardEventHandler? inCallback) =>
        RedeemReward(GetFirstAvailableRedeemableAchievementInfoID(inTask.AchievementTaskGroupID), inCallback);

    /// <summary>What the server has given appears here, too; the reward manager can also show it.</summary>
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

    /// <summary>The child leaves.</summary>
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
        // Each child has the titles of its own school year, which is known when it is there.
        if (!UserInfo.pIsReady)
            return;
        if (pAchievementInfoList.Count == 0)
            ReadTitles();
        // What has failed is tried again when there is something new, and in each place where the child comes.
        if (!IsDirty && !mAreStepsLeft || mAwaited > 0 || mTried == (pLogin, ResourceManager.pCurrentLevel))
            return;
        mTried = (pLogin, ResourceManager.pCurrentLevel);
        mAreStepsLeft = false;
        RefreshRewards(true);
    }

    /// <summary>All that was asked for has come.</summary>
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
