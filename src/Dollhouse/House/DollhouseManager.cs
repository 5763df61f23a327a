namespace DEZidaz;

using System.Collections;
using DEZidaz.Room;

/// <summary>
/// Manager of the child's house: rooms on both sides of a staircase. The <see cref="RoomManager"/> creates the rooms; this class builds
/// stairs, walls, pillars and roofs around them whenever one is added or removed.
/// </summary>
public partial class DollhouseManager : ZVBehaviour
{
    /// <summary>ID under which the layout of the house is saved.</summary>
    public const string RoomID = "DollhouseZVQ";

    /// <summary>Name of the achievement event for new rooms.</summary>
    public const string RoomAdded = "Rooms";

    /// <summary>Delay before the layout is requested again after a failure, in seconds.</summary>
    private const float RetryPause = 3;

    /// <summary>Number of failures after which the child is returned to the village.</summary>
    private const int MostTries = 5;

    public RoomManager _RoomManager;
    public UINavigation? _UINavigation;
    public DHStateManager _DHStateManager;
    public DollhouseTutorialManager? _TutorialManager;
    public DollhouseAudio _DollhouseAudio;
    public DollhouseVersionUpdater _DollhouseVersionUpdater;
    public int _WallTexCategory = 649;
    public int _MaxRoomsHorizontalLeft = 3;
    public int _MaxRoomsHorizontalRight = 3;
    public int _MaxRoomsVertical = 4;
    public float _RoomHeight = 4;
    public float _RoomWidth = 8;
    public SceneObject _StairwayLeftTop;
    public SceneObject _StairwayLeftBase;
    public SceneObject _StairwayLeft;
    public SceneObject _StairwayRightTop;
    public SceneObject _StairwayRight;
    public SceneObject _DoorRight;
    public SceneObject _DoorLeft;
    public SceneObject _Doorway;
    public SceneObject _BlockerRight;
    public SceneObject _BlockerLeft;
    public SceneObject _FullRoof;
    public SceneObject _StairwayRoof;
    public SceneObject _FullPillarLeft;
    public SceneObject _FullPillarRight;
    public SceneObject _FullPillarLeftSupport;
    public SceneObject _FullPillarRightSupport;
    public SceneObject _FullBase;
    public SceneObject _StairwayBase;
    public SceneObject _RightFillerBase;
    public SceneObject _LeftFillerBase;

    public HouseHour? _Hour;

    /// <summary>Wallpaper of the staircase, which the child can't change.</summary>
    public Texture? _StairsPaper;

    /// <summary>Floor of the staircase, which the child can't change.</summary>
    public Texture? _StairsFloor;

    /// <summary>Templates of the particle effects around a new room.</summary>
    public List<SceneObject> _RoomLoadParticles;

    private readonly Dictionary<int, List<RoomInfo>> mRoomsDict = [];
    private readonly List<SceneObject> mStairs = [];
    private readonly List<SceneObject> mPillars = [];
    private readonly List<SceneObject> mBase = [];
    private readonly List<SceneObject> mRoofs = [];
    private readonly List<SceneObject> mWalls = [];
    private readonly List<Vector3> mDefaultRoomPositions = [];
    private List<SceneObject> mRooms = [];
    private SceneObject? mNewlyAddedRoom;
    private int mNewlyAddedRoomFloor = -1;
    private float mDollhouseHeight = -1;
    private float mStairwayWidth;
    private bool mUpdateStairway = true;
    private bool mIsFirstLoad = true;
    private bool mInitialized;
    private int mFailedReads;
    private Routine? mRoofReveal;

    static DollhouseManager() =>
        Stage.Resetting += () =>
        {
            pZoomedRoom = null;
            pAddingRoom = false;
        };

    /// <summary>Raised when the house has been rebuilt, with the new room (if any) and its floor.</summary>
    public event Action<SceneObject?, int>? OnDollhouseUpdated;

    /// <summary>Raised when the camera starts to zoom into a room (true) or out of it (false).</summary>
    public event Action<bool>? OnDollhouseCameraUpdated;
    public event Action<bool>? OnDollhouseBuildMode;
    public event Action<SceneObject>? OnDollhouseRoomAdded;
    public event Action<bool>? OnDollhouseRoomRemoved;

    /// <summary>Room or part of the staircase that the camera is zoomed into; null in the overview.</summary>
    [Living]
    public static SceneObject? pZoomedRoom
    {
        get => field == null ? null : field;
        private set;
    }

    public static bool pAddingRoom { get; private set; }

    public IReadOnlyDictionary<int, List<RoomInfo>> pRoomDict => mRoomsDict;

    /// <summary>Number of the top floor, counted from 0; -1 until the rooms have loaded.</summary>
    public int pFloorCount { get; private set; } = -1;

    /// <summary>Parts of the staircase, from the ground up.</summary>
    public IReadOnlyList<SceneObject> pStairs => mStairs;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_StairwayLeft.Get<BoxCollider>() is { } box)
            mStairwayWidth = box.Size.X;
        foreach (var room in _RoomManager._DefaultObjectsData)
            if (room._Marker != null)
                mDefaultRoomPositions.Add(room._Marker.Position);
        _RoomManager.OnAllObjectsCreated += OnRoomsLoaded;
        _RoomManager.OnInventorySaveFailed += OnInventorySaveFailed;
        _RoomManager.OnReadFailed += OnReadFailed;
        _RoomManager.OnSaveDelayed += OnSaveDelayed;
        UserItemPositionListData.Refused += OnLayoutRefused;
        ConnectivityMonitor.AddConnectionHandler(OnReconnected);
        mUsualSensitivity = TouchManager.Init()._TouchSensitivity;
        TouchManager.SetSensitivity(PushSensitivity);
        TouchManager.OnDragStartEvent += OnDragStart;
        TouchManager.OnDragEndEvent += OnDragEnd;
        TouchManager.OnDragEvent += OnDrag;
        TouchManager.OnFingerUpEvent += OnFingerUp;
        if (_TutorialManager != null)
            _TutorialManager._TutorialCompleteEvent += OnTutorialCompleted;
        _RoomManager.Init();
    }

    protected override void Start()
    {
        base.Start();
        InitCamera();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        pAddingRoom = false;
        pZoomedRoom = null;
        _RoomManager.OnAllObjectsCreated -= OnRoomsLoaded;
        _RoomManager.OnInventorySaveFailed -= OnInventorySaveFailed;
        _RoomManager.OnReadFailed -= OnReadFailed;
        _RoomManager.OnSaveDelayed -= OnSaveDelayed;
        UserItemPositionListData.Refused -= OnLayoutRefused;
        ConnectivityMonitor.RemoveConnectionHandler(OnReconnected);
        TouchManager.SetSensitivity(mUsualSensitivity);
        TouchManager.OnDragStartEvent -= OnDragStart;
        TouchManager.OnDragEndEvent -= OnDragEnd;
        TouchManager.OnDragEvent -= OnDrag;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        if (!ReferenceEquals(_TutorialManager, null))
            _TutorialManager._TutorialCompleteEvent -= OnTutorialCompleted;
    }

    public void OnRoomsLoaded(bool isExistingRoom)
    {
        var former = mRooms;
        mDollhouseHeight = -1;
        // Furniture whose room is missing has no parent either.
        mRooms = _RoomManager.GetObjectsWithParent(null).FindAll(thing => thing.Get<DollhouseRoom>() != null);
        if (mRooms.Count == 0)
        {
            ZVDebug.LogError("Room list is empty");
            if (!mInitialized)
                OnReadFailed();
            return;
        }
        if (former.Count > 0)
            mNewlyAddedRoom = mRooms.FindLast(room => !former.Contains(room));
        foreach (var room in mRooms)
        {
            if (room.Transform.Position.Y is var height && height <= mDollhouseHeight)
                continue;
            mDollhouseHeight = height;
            // A corrupt save may place a room at any height.
            pFloorCount = Math.Min((int)MathF.Round(height / _RoomHeight), _MaxRoomsVertical - 1);
        }
        mPurchasedRoomID = NoRoom;
        mIsAdding = false;
        if (mNewlyAddedRoom != null)
            OnRoomAdded(mNewlyAddedRoom);
        UpdateDollhouse();
        DestroyRoomSlots();
        BuildMode(false);
        pIsCameraZoomed = false;
        mInitialized = true;
        _DHStateManager.SetInitialRoomList(mRooms, mStairs);
        if (Get<ObjectStatus>() is { } status)
            status.pIsReady = true;
        _DollhouseVersionUpdater.InitVersionCheck(isExistingRoom);
    }

    public void OnRoomAdded(SceneObject room)
    {
        foreach (var template in _RoomLoadParticles)
        {
            var particles = template.Copy(room);
            particles.Name = template.Name;
            particles.Transform.LocalPosition = Vector3.Zero;
        }
        _DollhouseAudio.Play(_DollhouseAudio._RoomAddSFX);
        AchievementNameIDMapConfig.pInstance?.SetAchievement(RoomAdded);
        PlayLoadAnim(room);
        OnDollhouseRoomAdded?.Invoke(room);
    }

    public void PlayLoadAnim(SceneObject thing)
    {
        thing.Active = true;
        thing.Get<Animator>()?.Trigger("LoadAnim");
    }

    public void UpdateDollhouse()
    {
        foreach (var room in mRooms)
            if (room.Get<BoxCollider>() is { } box)
                box.Enabled = true;
        mRoomsDict.Clear();
        for (var floor = 0; floor <= pFloorCount; floor++)
            mRoomsDict[floor] = [];
        foreach (var room in mRooms)
        {
            if (
                !mRoomsDict.TryGetValue(HousePlan.FloorOf(room.Transform.Position.Y, _RoomHeight), out var floor)
                || room.Get<BoxCollider>() is not { } box
            )
                continue;
            floor.Add(new RoomInfo { _Object = room, _Bounds = box.WorldBox });
        }
        foreach (var (number, floor) in mRoomsDict)
        {
            floor.Sort(HousePlan.Compare);
            if (mNewlyAddedRoom != null && floor.Exists(room => ReferenceEquals(room._Object, mNewlyAddedRoom)))
                mNewlyAddedRoomFloor = number;
        }
        if (mUpdateStairway)
            UpdateStairway();
        UpdateBase();
        UpdateWalls();
        UpdatePillars();
        UpdateCameraClamp();
        UpdateCameraZoom();
        if (!mIsFirstLoad)
            UpdateRoofs();
        OnDollhouseUpdated?.Invoke(mNewlyAddedRoom, mNewlyAddedRoomFloor);
        if (_UINavigation != null)
            _UINavigation.pState = WidgetState.INTERACTIVE;
        mNewlyAddedRoom = null;
        mNewlyAddedRoomFloor = -1;
        pAddingRoom = false;
        pZoomedRoom = null;
    }

    /// <summary>Coroutine: rebuilds the navigation mesh of the lowest stairs. The stairs stay, since someone may be on them.</summary>
    public IEnumerator StairReset()
    {
        if (mStairs.Count > 0 && mStairs[0].Get<NavigationSurface>() is { } ground)
            ground.Build();
        yield break;
    }

    // Called when the rooms can't be read: retries a few times, then returns the child to the village.
    private void OnReadFailed()
    {
        if (++mFailedReads < MostTries)
            CallLater(nameof(ReadAgain), RetryPause);
        else
            GameUtilities.LoadMainMenu();
    }

    // Re-enables the exit, so that the child can leave the house before the server has answered.
    private void OnSaveDelayed() => ShowBusy(false);

    private void ReadAgain() => _RoomManager.Retry();

    private void OnLayoutRefused(string roomID)
    {
        if (roomID != _RoomManager._Id)
            return;
        CommonInventoryData.ReInit();
        Reload();
    }

    private static void Reload() => ResourceManager.LoadLevel(GameConfig.GetKeyData("Dollhouse") ?? "Dollhouse");
}
