namespace DEZidaz;

using System.Collections;
using AvatarMapData;
using DEZidaz.Content;
using ZVQMiniGames.Util;

/// <summary>
/// The lessons of one land along a path. The child's avatar stands at the next one and goes wherever a finger points; there it opens
/// the lesson's games. Signs at both ends of the path lead on to the neighbouring lands.
/// </summary>
public partial class Map : ZVBehaviour
{
    private const float LongestWait = 5;

    /// <summary>Holds the dots; made if there is none.</summary>
    public Transform? _DotParent;
    public float _DotScale = 1;

    /// <summary>Dots keep clear of objects with this tag.</summary>
    public string _BlockerTag = "Obstacle";

    /// <summary>From evenly spaced places on the path to those of the dots.</summary>
    public RangeMap _SplineOffsetRangeMap;

    /// <summary>Units a second.</summary>
    public float _AvatarSpeed = 3;
    public float _AvatarScale = 1;

    /// <summary>The main camera without one.</summary>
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

    /// <summary>Moves the small stones along the path, as a part of it, and up.</summary>
    private Vector2 m_Offsets = new(.005f, .1f);

    /// <summary>Seconds that the avatar still has to go when the map is shown.</summary>
    private float m_AvatarPlacementOffsetFromDot = .1f;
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

    /// <summary>The avatar stands still where it was sent.</summary>
    public bool pAvatarReachedDestination { get; private set; }

    private bool IsMapCompleted => mCurrentMap != null && mCurrentMap.IsCompleted();

    protected override void OnCreate()
    {
        base.OnCreate();
        AvAvatar.SetActive(true);
        // The map moves it, from now on and not only once the load screen is gone.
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

    /// <summary>Whoever looks at a certificate isn't asked to tap a stone. Among the lands a picture jumps, too.</summary>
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
        // A film may have been on.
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

    /// <summary>The load screen is gone.</summary>
    public void OnLevelReady() => mIsLevelReady = true;

    /// <summary>For developers: every lesson and game can be played.</summary>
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
        // Opened without a login or a choice, the scene shows its own land.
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
        // Opened directly, the scene is quicker than the figure's look.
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
        // A new child can't lose its first lesson from sight.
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
        // If there is an opening film, the invitation comes after it.
        if (_CutsceneConfig.Count == 0 || IsCutscenePlayed(0))
            PlayDueIdlePrompt();
    }

    /// <summary>Who speaks first on a map: its film, then whoever explains the first steps. The invitation comes last, and not at all after an explanation: they say the same.</summary>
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

    /// <summary>The avatar waits for the shop to close.</summary>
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

    /// <summary>The games or the shop were closed.</summary>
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
