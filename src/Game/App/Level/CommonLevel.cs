namespace DEZidaz;

using System.Collections;

/// <summary>
/// Level manager: starts the data managers, waits for them and for the listed objects behind the loading screen, removes that, places the
/// avatar, notifies listeners, and runs the wait list.
/// </summary>
public class CommonLevel : Component
{
    private const int ReadyWaitFrames = 5;

    /// <summary>Number of directions from its marker in which the avatar may stand.</summary>
    private const int Directions = 24;

    public static readonly List<string> _ActivateObjectsOnLoad = [];

    public AvatarState _AvatarStartState = AvatarState.IDLE;
    public AvatarSubState _AvatarStartSubState = AvatarSubState.NORMAL;
    public Transform[] _AvatarStartMarker;
    public SceneObject[] _CheckReadyStatusList;
    public SceneObject[] _ObjectNotifyList;
    public bool _SaveSceneWhenVisited = true;
    public SceneObject[] _WaitList;
    public SceneObject[] _WaitListCompletedNotifyList;
    public PoolInfo[] m_TurnOffPoolInfo = PoolInfo.All;
    public Vector3 _DefaultAvatarPosition = new(0, -5000, 0);
    public NPCStartData[] _NPCStartData;
    public AchievementOnVisit _VisitAchievementData;
    public bool _ForceProjectionShadow;

    private readonly Progress mProgress = new();
    private bool mRecalcProgress;
    private int mProgressCompleteWaitFrames = ReadyWaitFrames;
    private int mWaitIndex;

    static CommonLevel() =>
        Stage.Resetting += () =>
        {
            _ActivateObjectsOnLoad.Clear();
            WaitListCompleted = null;
        };

    public delegate void OnWaitListCompleted();

    public static event OnWaitListCompleted? WaitListCompleted;

    /// <summary>True once the level is ready and the loading screen has gone.</summary>
    public bool pInitialized { get; private set; }

    public bool pWaitListCompleted => mWaitIndex >= _WaitList.Length;

    // Data managers in the order in which they are started and awaited.
    private readonly (string Task, Func<bool> IsReady)[] mManagers =
    [
        ("ProductConfig", () => ProductConfig.pIsReady),
        ("UserState", () => UserState.pIsReady),
        ("UserInfo", () => UserInfo.pIsReady),
        ("Money", () => Money.pIsReady),
        ("CommonInventoryData", () => CommonInventoryData.pIsReady),
        ("ServerTime", () => ServerTime.pIsReady),
        ("LocaleData", () => LocaleData.pIsReady),
        ("GameDataConfig", () => GameDataConfig.pIsReady),
        .. Belonging.All.Select(one => (one.pName, one.pIsReady)),
    ];

    protected override void OnCreate()
    {
        Init();
        SoundChannel.AddToTurnOffPools(m_TurnOffPoolInfo);
    }

    protected virtual void Init()
    {
        ProductConfig.Init();
        UserState.Init(false);
        AvAvatar.Init();
        Money.Init();
        CommonInventoryData.Init();
        ServerTime.Init();
        LocaleData.Init();
        GameDataConfig.Init();
        Belonging.LoadAll();
        InitProgress();
        mWaitIndex = 0;
    }

    protected virtual void InitProgress()
    {
        foreach (var (task, _) in mManagers)
            mProgress.AddTask(task);
        foreach (var o in _CheckReadyStatusList)
        {
            if (o != null && o.Get<ObjectStatus>() != null)
                mProgress.AddTask(o.Name);
            else
                Log.Error(
                    $"{Name}: an object of the ready list has no ObjectStatus, so the level doesn't wait for it."
                );
        }
    }

    protected override void Start() => StartRoutine(StartLevel());

    protected override void Update()
    {
        if (pInitialized)
            return;
        if (mRecalcProgress)
        {
            mProgress.Recalculate();
            mRecalcProgress = false;
            ResourceManager.UpdateLoadProgress(ResourceManager.READY_PROGRESS_TASK, mProgress.pProgress);
        }
        foreach (var o in _CheckReadyStatusList)
        {
            var status = o == null ? null : o.Get<ObjectStatus>();
            if (status != null && !UpdateProgress(o!.Name, status.pIsReady))
                return;
        }
        if (CheckProgressCompletion() && mProgressCompleteWaitFrames < 1)
            BecomeReady();
        else if (mProgress.pComplete && mProgressCompleteWaitFrames > 0)
            mProgressCompleteWaitFrames--;
    }

    protected virtual bool CheckProgressCompletion() =>
        Array.TrueForAll(mManagers, manager => UpdateProgress(manager.Task, manager.IsReady()));

    protected bool UpdateProgress(string inTask, bool inReady)
    {
        if (!inReady || mProgress.pTasks.GetValueOrDefault(inTask) == 1)
            return inReady;
        mProgress.UpdateTask(inTask, 1, false);
        mRecalcProgress = true;
        return true;
    }

    /// <summary>
    /// Places the avatar at the start location set by the previous level, or at a random marker; in both cases one step to the side.
    /// </summary>
    protected virtual void SpawnAvatar()
    {
        if (AvAvatar.pObject == null)
        {
            ZVDebug.LogWarning($"{Name}: there is no avatar to place.");
            return;
        }
        var place = Vector3.Zero;
        var location = AvAvatar.pStartLocation;
        if (location == AvAvatar.pSpawnAtSetPosition)
        {
            AvAvatar.pStartLocation = null;
            AvAvatar.pObject.Transform.Rotation = AvAvatar.pStartRotation;
            AvAvatar.SetPosition(AvAvatar.pStartPosition);
            return;
        }
        var marker = string.IsNullOrEmpty(location) ? null : Stage.Find(location)?.Transform;
        if (marker != null)
            AvAvatar.pStartLocation = null;
        else if (_AvatarStartMarker.Length > 0)
            marker = _AvatarStartMarker[Chance.Range(0, _AvatarStartMarker.Length)];
        if (marker != null)
        {
            place = marker.Position;
            AvAvatar.pObject.Transform.Rotation = marker.Rotation;
        }
        var (sin, cos) = MathF.SinCos(Chance.Range(0, Directions) * MathF.Tau / Directions);
        AvAvatar.SetPosition(place + new Vector3(cos, 0, sin));
    }

    protected virtual void OnPropLoaderDone() { }

    /// <summary>Runs the wait list, starting with the current step.</summary>
    public void OnWaitBegin()
    {
        for (; mWaitIndex < _WaitList.Length; mWaitIndex++)
        {
            var step = _WaitList[mWaitIndex];
            if (step == null)
            {
                ZVDebug.LogError("Null object in _WaitList!!! " + Name);
            }
            else if (step.Get<UserNotify>() is { } notify)
            {
                notify.OnWaitBegin(Owner);
                return;
            }
            else
            {
                ZVDebug.LogError("Null Component in _WaitList!!! " + step.Name);
            }
        }
        UICursorManager.SetCursor("Arrow", true);
        Tell(_WaitListCompletedNotifyList, "OnWaitListCompleted");
        WaitListCompleted?.Invoke();
    }

    /// <summary>Called when a step of the wait list has ended.</summary>
    public void OnWaitEnd()
    {
        mWaitIndex++;
        OnWaitBegin();
    }

    public bool IsWaitListCompleted() => pWaitListCompleted;

    private IEnumerator StartLevel()
    {
        if (!Platform.IsRealTimeShadowEnabled())
            Utilities.SetRealTimeShadowDisabled();
        if (AvAvatar.pObject != null)
            AvAvatar.position = _DefaultAvatarPosition;
        Speech.SoftenOthers();
        yield return Wait.EndOfFrame;
        AvAvatar.SetUIActive(false);
    }

    private void BecomeReady()
    {
        ResourceManager.DestroyLoadScreen();
        pInitialized = true;
        AvAvatar.SetActive(true);
        AvAvatar.pState = _AvatarStartState;
        AvAvatar.pSubState = _AvatarStartSubState;
        SpawnAvatar();
        foreach (var name in _ActivateObjectsOnLoad.ToArray())
            if (name.Length > 0)
                Stage.Find(name)?.Send("OnActivate");
        var level = ResourceManager.pCurrentLevel;
        if (_SaveSceneWhenVisited && UserState.GetSavedScene() != level)
            UserState.SaveScene(level);
        Tell(_ObjectNotifyList, "OnLevelReady");
        OnWaitBegin();
    }

    private static void Tell(SceneObject[] listeners, string message)
    {
        foreach (var listener in listeners)
            if (listener != null)
                listener.Send(message);
    }
}
