namespace DEZidaz;

using System.Collections;
using AvatarMapData;
using DEZidaz.Content;
using ZVQMiniGames.Util;

/// <summary>
/// Map of a land, with its lessons along a path. The child's avatar stands at the next lesson and walks to any that is tapped, which opens
/// the menu of its games. Signposts at both ends of the path lead to the neighboring lands.
/// </summary>
public partial class Map : ZVBehaviour
{
    /// <summary>Longest wait for the avatar, in seconds.</summary>
    private const float LongestWait = 5;

    /// <summary>Parent of the dots; created if none is set.</summary>
    public Transform? _DotParent;
    public float _DotScale = 1;

    /// <summary>Tag of obstacles that dots avoid.</summary>
    public string _BlockerTag = "Obstacle";

    /// <summary>Maps evenly spaced positions on the path to those of the dots.</summary>
    public RangeMap _SplineOffsetRangeMap;

    /// <summary>Speed of the avatar, in units per second.</summary>
    public float _AvatarSpeed = 3;
    public float _AvatarScale = 1;

    /// <summary>Camera that follows the avatar; by default the main camera.</summary>
    public Camera? _AvatarFollowCamera;
    public UIGamesPerDot _UIGamesPerDot;
    public ObjectClickable? _PreviousMapSignBoard;
    public ObjectClickable? _NextMapSignBoard;

    private Template m_DotTemplate;
    private Template? m_DottedPathNodeTemplate;
    private bool m_DottedPathNodeUseSharedMaterial = true;
    private float m_MinDistanceBetweenDottedNodes = .35f;
    private float m_DottedNodeScale = .1f;
    private Color m_DottedNodeColor = Color.White;

    /// <summary>Offset of the small stones: along the path, as a fraction of it (X), and upwards (Y).</summary>
    private Vector2 m_Offsets = new(.005f, .1f);

    /// <summary>Distance from its dot at which the avatar starts when the map is shown, in seconds of walking.</summary>
    private float m_AvatarPlacementOffsetFromDot = .1f;

    /// <summary>Number of lessons in the first land whose unlocking is announced.</summary>
    private int m_DotsToPlayActivateVO = 5;
    private IdleManager? m_IdleManager;
    private AvatarMapCustomization m_AvatarMapConfig;

    private PathFollower? mAvatarSpline;
    private WaypointPath mPath = null!;
    private CameraFollow? mCameraFollow;
    private ObjectScroller? mScroller;
    private PairData? mPairData;
    private bool mIsPairDataAnswered;
    private bool mAvatarInitiallyReversed;
    private Vector3? mAvatarInitialScale;
    private bool mIsLevelReady;
    private bool mCanIdleVOPlay;
    private bool mIsAvatarPaused;

    /// <summary>True while the avatar stands still at its goal.</summary>
    public bool pAvatarReachedDestination { get; private set; }

    private bool IsMapCompleted => mCurrentMap != null && mCurrentMap.IsCompleted();

    protected override void OnCreate()
    {
        base.OnCreate();
        AvAvatar.SetActive(true);
        // The map controls the avatar from the start, and not only when the loading screen has gone.
        AvAvatar.pState = AvatarState.NONE;
        mPath = Get<WaypointPath>()!;
        mScroller = Stage.FindFirst<ObjectScroller>();
        ForgetGame();
        mGameIndexToBePlayedForTheDot = None;
        m_EndContentKeyName += GradeName;
        PairDataConfig.pInstance?.Load(
            "Map",
            (pairData, _) =>
            {
                mPairData = pairData;
                mIsPairDataAnswered = true;
            },
            null
        );
    }

    protected override void Start()
    {
        base.Start();
        StartRoutine(Initialize());
    }

    /// <summary>
    /// Suspends the idle voice-over, which asks the child to tap a stone, while another screen is open. It also suits the menu of lands,
    /// where a picture bounces as well.
    /// </summary>
    protected override void Update()
    {
        base.Update();
        if (m_IdleManager != null && UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not UIMapsMenu)
            m_IdleManager.ResetIdles();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_AvatarMapConfig.Reset();
        // A film may still have been muting it.
        SoundChannel.MutePool(Speech.Pool, false);
        StoreLoader.OnStoreLoadInitiated -= OnStoreLoadInitialization;
        UIStore.OnStoreOpen -= OnStoreOpened;
        UIStore.OnStoreClosed -= OnPopUpClose;
        UIGamesPerDot.OnPopUpClose -= OnPopUpClose;
        if (mAvatarSpline != null)
        {
            RemoveWaypointListeners(mAvatarSpline);
            mAvatarSpline.Stop();
        }
        if (AvAvatar.pObject == null)
            return;
        m_AvatarMapConfig.PlayAnimation("Idle", "Idle", false);
        if (mAvatarInitialScale is { } scale)
            AvAvatar.pObject.Transform.LocalScale = scale;
    }

    /// <summary>Called when the loading screen has gone.</summary>
    public void OnLevelReady() => mIsLevelReady = true;

    /// <summary>Cheat that unlocks all lessons and games.</summary>
    public void UnlockAllDots()
    {
        foreach (var dot in mDotsOnMap)
            dot._Active = true;
        UIGamesPerDot.UNLOCK_ALL = true;
        RegerateDotsOnMap();
        if (mScroller != null)
            mScroller._ShouldRestrict = false;
    }

    public void RegerateDotsOnMap()
    {
        RemoveDots();
        GenerateDotsOnMap();
    }

    private IEnumerator Initialize()
    {
        yield return null;
        while (!mIsPairDataAnswered && PairDataConfig.pInstance != null)
            yield return null;
        // A scene that was opened without a login or a selected map shows its own land.
        if (!UserProductMap.pIsReady)
        {
            var hasAnswer = false;
            UserProductMap.Init(_ => hasAnswer = true);
            while (!hasAnswer)
                yield return null;
        }
        if (mCurrentMap == null)
            pCurrentMap = Lands.Find(map => GameConfig.GetKeyData(map.Name ?? "") == ResourceManager.pCurrentLevel);
        if (mPreviouslyUnlockedDot == None && mCurrentMap != null)
            mPreviouslyUnlockedDot = mCurrentMap.GetNumSubProductCompleted();
        if (_AvatarFollowCamera == null)
            _AvatarFollowCamera = Camera.Main;
        if (mCurrentMap != null)
            mCurrentMapIndexInMapList = UserProductMap.GetUserProductMapIndex(mCurrentMap);
        mCameraFollow = _AvatarFollowCamera == null ? null : _AvatarFollowCamera.Get<CameraFollow>();
        if (mScroller != null)
            mScroller._MessageObject = mCameraFollow == null ? null : mCameraFollow.Owner;
        // If the scene was opened directly, it may be ready before the avatar.
        for (var waited = 0f; AvAvatar.pObject == null && waited < LongestWait; waited += Clock.Delta)
            yield return null;
        mAvatarSpline = m_AvatarMapConfig.GetAvatarSpline();
        if (mAvatarSpline != null)
        {
            mAvatarInitiallyReversed = mAvatarSpline.IsReversed;
            mAvatarSpline.IsReversed = false;
        }
        m_AvatarMapConfig.Customize();
        yield return null;
        SetupMap();
        while (!MapProgressionTutorialManager.IsSetupDone())
            yield return null;
        InviteNewChild();
        StoreLoader.OnStoreLoadInitiated += OnStoreLoadInitialization;
        UIStore.OnStoreOpen += OnStoreOpened;
        UIStore.OnStoreClosed += OnPopUpClose;
        UIGamesPerDot.OnPopUpClose += OnPopUpClose;
    }

    private void SetupMap()
    {
        if (mAvatarSpline != null)
        {
            mAvatarSpline.Speed = _AvatarSpeed;
            mAvatarSpline.Path = mPath;
        }
        mUnlockedNewDot = mCurrentMap != null && mCurrentMap.GetNumSubProductCompleted() - mPreviouslyUnlockedDot == 1;
        GenerateDotsOnMap();
        if (mCurrentMap != null)
            mPreviouslyUnlockedDot = mCurrentMap.GetNumSubProductCompleted();
        // A new child can't scroll its first lesson out of sight.
        if (mScroller != null)
            mScroller._ShouldRestrict = Lands.Count > 0 && !IsDotCompleted(0, 0) && !UIGamesPerDot.UNLOCK_ALL;
        AddOpeningCutscene();
        PlaceAvatar();
        AddLaterCutscenes();
        if (AvAvatar.pObject != null)
        {
            if (mCameraFollow != null)
                mCameraFollow._Target = AvAvatar.pObject.Transform;
            mAvatarInitialScale = AvAvatar.pObject.Transform.LocalScale;
            AvAvatar.pObject.Transform.LocalScale = new Vector3(_AvatarScale);
        }
        if (_ActivatedDotIndex == None || mAvatarSpline == null)
        {
            PauseAvatar();
            pAvatarReachedDestination = true;
            PlayOpeningCutscene();
        }
        else
        {
            ResumeAvatarOnSpline(false);
        }
        if (mCameraFollow != null)
            mCameraFollow.GotoTarget(true);
        UpdateSignBoards();
        if (Get<ObjectStatus>() is { } status)
            status.pIsReady = true;
        StartIdlePrompts();
    }

    private void StartIdlePrompts()
    {
        if (m_IdleManager != null && mCurrentMap != null && !IsMapCompleted && !UIGamesPerDot.UNLOCK_ALL)
        {
            mCanIdleVOPlay = true;
            if (!mIsFilmOn)
                m_IdleManager.StartIdles();
        }
    }

    private void InviteNewChild()
    {
        var child = UserInfo.pInstance?.UserID ?? "";
        if (child == mUserID)
            return;
        mUserID = child;
        // If there is an opening film, the invitation follows it.
        if (_CutsceneConfig.Count == 0 || IsCutscenePlayed(0))
            PlayDueIdlePrompt();
    }

    /// <summary>
    /// Plays the invitation to tap a stone. It comes last, after the film of the map and its tutorial, and is skipped after a tutorial,
    /// which says the same.
    /// </summary>
    private void PlayDueIdlePrompt()
    {
        if (mIsFilmOn || !MapProgressionTutorialManager.IsSetupDone())
            return;
        var isExplained = MapProgressionTutorialManager.IsDotTutorialInprogress(
            mCurrentMap?.GetNumSubProductCompleted() ?? None
        );
        if (mCanIdleVOPlay && !isExplained && !IsMapCompleted && m_IdleManager != null)
            m_IdleManager.OnIdlePlay();
        mCanIdleVOPlay = false;
    }

    /// <summary>Called when the shop is about to open: the avatar stops until it is closed.</summary>
    private void OnStoreLoadInitialization(bool opensHere)
    {
        mCanShowGamesPopup = false;
        if (mAvatarSpline == null || !mAvatarSpline.IsPlaying)
            return;
        mAvatarSpline.Pause();
        mIsAvatarPaused = true;
    }

    private void OnStoreOpened(UIStore store)
    {
        if (m_IdleManager != null)
            m_IdleManager.StopIdles();
    }

    /// <summary>Called when the menu of games or the shop has been closed.</summary>
    private void OnPopUpClose()
    {
        mCanShowGamesPopup = true;
        if (m_IdleManager != null && !IsMapCompleted)
            m_IdleManager.StartIdles();
        if (mIsAvatarPaused && mAvatarSpline != null)
            mAvatarSpline.Resume();
        mIsAvatarPaused = false;
        AddDotsToCameraFollow();
    }
}
