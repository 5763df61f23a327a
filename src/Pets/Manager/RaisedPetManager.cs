namespace DEZidaz.Pet;

/// <summary>
/// Manager of the child's pet: loads it in each scene that allows pets, looks after it and saves its changes. The first
/// instance survives scene changes; those of later scenes hand over their settings and are destroyed. A level never
/// hangs because of a pet that can't be loaded.
/// </summary>
[Needs(typeof(RaisedPetConsole))]
public partial class RaisedPetManager : PetSceneSettings
{
    /// <summary>Loads the pets at login and with each level, and clears them at logout.</summary>
    public static readonly Belonging Belonging = new("RaisedPetManager", PetScenes.BringManager, () => pIsReady, Reset);

    /// <summary>Key of the child's record with data shared by all its pets.</summary>
    private const string Globals = "Global";
    private const string NextIndexKey = "NextRaisedPetIndex";
    private const string CurrentTypeKey = "CurrentRaisedPetType";

    /// <summary>Timeout in seconds after which a level starts without its pet.</summary>
    private const float Timeout = 6;

    // The next two settings aren't taken over from later scenes.

    /// <summary>Loads all pets of the current type, not only the current pet.</summary>
    public bool _MultiPets;

    /// <summary>Hides the display of needs while the pet sleeps.</summary>
    public bool m_UpdateMeterVisibilityOnPetSleep;

    private static bool mIsReady;
    private static bool mIsUnselectedPetReady;
    private static bool mIsLoadingConfig;
    private static double mReadyBefore;

    /// <summary>True once it has been checked whether the current pet has a photo.</summary>
    private static bool mIsWumblePictureInitialized;

    private readonly PetQuestion mQuestion = new();
    private bool mHasAskedForGlobals;
    private bool mLoadData;
    private bool mPetNeedFinalize;

    static RaisedPetManager() =>
        Stage.Resetting += () =>
        {
            Forget();
            mIsLoadingConfig = false;
            pCurrentPetType = 1;
            pNextRaisedPetIndex = 0;
            pLevelName = "";
        };

    [Living]
    public static RaisedPetManager? pInstance
    {
        get => field.OrNull();
        private set;
    }

    [Living]
    public static RaisedPetConfig? pConfigData => RaisedPetConfig.pInstance;

    /// <summary>True if the level may start: the pet has loaded, or there won't be one.</summary>
    public static bool pIsReady
    {
        get
        {
            if (mIsLoadingConfig)
                return HasTimedOut();
            return pInstance is not { } manager
                || mIsReady && mIsUnselectedPetReady
                || !manager.pIsAtWork
                || HasTimedOut();
        }
    }

    /// <summary>The current pet's object in this scene.</summary>
    [Living]
    public static RaisedPet? pCurPetInstance
    {
        get => Companion.pCurrent as RaisedPet;
        set => Companion.pCurrent = value;
    }

    public static RaisedPetData? pCurPetData
    {
        get => Companion.pOwned as RaisedPetData;
        set => Companion.pOwned = value;
    }

    public static int pCurrentPetType { get; set; } = 1;

    internal static RaisedPetTypeInfo? pCurrentKind => FindType(pCurrentPetType);

    /// <summary>The next free slot for a pet's pictures.</summary>
    public static int pNextRaisedPetIndex { get; set; }

    /// <summary>The child's record "Global"; null until it has loaded.</summary>
    public static PairData? pPetPairData { get; set; }

    /// <summary>Set when the current pet might have become old enough to grow.</summary>
    public static bool pCheckPetAge { get; set; }
    public static bool pLevelReady { get; set; }

    /// <summary>The level that the current settings belong to.</summary>
    public static string pLevelName { get; set; } = "";
    public static bool pPendingMMOPetCheck { get; set; }

    public bool pAllPetLoaded { get; private set; }
    public bool pSetFollowAvatar { get; set; }
    public bool pCreateInstance { get; set; }

    /// <summary>Display of the pet's needs; null in scenes without one.</summary>
    [Living]
    public UiPetMeter? pPetMeter
    {
        get => field.OrNull();
        set;
    }

    /// <summary>True if the current pet can't be changed now, such as in flight.</summary>
    public bool pDisablePetSwitch
    {
        get => field || pCurPetInstance is { pIsFlying: true };
        set;
    }

    private Bedtime pBedtime => field ??= new(this, mQuestion);
    private GrowingUp pGrowingUp => field ??= new(this, mQuestion);
    private PetBars pBars => field ??= new(this);
    private PetPhotos pPhotos => field ??= new(this);

    /// <summary>True while a requested pet is still loading, even after the timeout.</summary>
    internal bool pIsPetComing => pIsAtWork && mPetNeedFinalize && !pAllPetLoaded;

    // In levels without pets, the manager only saves.
    private bool pIsAtWork => ResourceManager.pCurrentLevel == pLevelName;

    /// <summary>Called at logout: sends all changes, then clears everything.</summary>
    public static void Reset()
    {
        RaisedPetData.FlushAll();
        RaisedPetData.Reset();
        PetRankData.ResetCache();
        var manager = pInstance;
        Forget();
        if (manager != null)
            Destroy(manager.Owner);
    }

    public static int[] GetPetTypeIds()
    {
        var config = pConfigData;
        return config == null ? [] : Array.ConvertAll(config._PetTypes, type => type._TypeID);
    }

    public static bool IsActivePetDataReady() =>
        pPetPairData != null && RaisedPetData.IsActivePetDataReady(pCurrentPetType);

    public static void SaveCurPetData()
    {
        pPetPairData?.SetValueAndSave(NextIndexKey, PetTexts.Write(pNextRaisedPetIndex));
        pPetPairData?.SetValueAndSave(CurrentTypeKey, PetTexts.Write(pCurrentPetType));
    }

    public static void SetAndSaveCurrentType(int inTypeID)
    {
        pCurrentPetType = inTypeID;
        SaveCurPetData();
    }

    /// <summary>Makes this the child's current pet and saves the choice; the previous one stays at home.</summary>
    internal static void Choose(RaisedPetData inPet)
    {
        RaisedPetData.SetSelectedPet(inPet.RaisedPetID, true, null, inPet);
        OwnPets.Change(pCurPetData, inPet);
        OwnPets.KeepOneActive(inPet);
        pCurPetData = inPet;
        SetAndSaveCurrentType(inPet.PetTypeID);
    }

    /// <summary>The kind of pet in the current egg.</summary>
    public static int GetSavedRandomPetID() => pCurPetData is { } egg ? EggLottery.Draw(egg) : -1;

    /// <summary>Reserves a picture slot for a pet. Safe even if the saved counter was lost.</summary>
    public static int TakeImagePosition()
    {
        var last = OwnPets.All.Max(pet => pet.ImagePosition) ?? 0;
        var position = Math.Max(last + 1, Math.Max(pNextRaisedPetIndex, 1));
        pNextRaisedPetIndex = position + 1;
        SaveCurPetData();
        return position;
    }

    internal static RaisedPetTypeInfo? FindType(int id)
    {
        var config = pConfigData;
        return config == null ? null : config.FindRaisedPetTypeInfo(id);
    }

    protected override void Start()
    {
        pAllPetLoaded = false;
        pLevelName = ResourceManager.pCurrentLevel;
        mIsLoadingConfig = true;
        mReadyBefore = Clock.Real + Timeout;
        RaisedPetConfig.Init(Initialize, Initialize);
    }

    protected override void Update()
    {
        if (pInstance != this)
        {
            ZVDebug.LogError("Update called from bad instance");
            return;
        }
        RaisedPetData.FlushSaveCache(pCurrentPetType);
        RaisedPetData.KeepMarked();
        if (!pIsAtWork)
            return;
        if (!pLevelReady && Stage.FindFirst<CommonLevel>() is not { pInitialized: false })
            OnLevelReady();
        // Don't query the server until it has received all changes. Pets in the cache, such as a newborn, needn't wait
        // for that.
        if (mLoadData && (IsActivePetDataReady() || !RaisedPetData.pSetRaisedPet) && LoadPets())
            return;
        if (pCreateInstance)
            CreateInstances();
        else
            WatchPet();
    }

    protected override void OnQuit() => RaisedPetData.FlushAll();

    /// <summary>Called when the level is visible; a good time to send the remaining changes.</summary>
    public void OnLevelReady()
    {
        pLevelReady = true;
        RaisedPetData.FlushAll();
    }

    /// <summary>Resets the loading state for a new scene or another pet.</summary>
    public void ResetData()
    {
        pCurPetInstance = null;
        if (pCurPetData?.PetTypeID == pCurrentPetType)
            pCurPetData = RaisedPetData.GetCurrentInstance(pCurrentPetType);
        mIsReady = false;
        mIsUnselectedPetReady = false;
        mLoadData = true;
        mReadyBefore = Clock.Real + Timeout;
    }

    /// <summary>Callback with the selected pets; null if there are none or the request failed.</summary>
    public virtual void RaisedPetGetCallback(int ptype, List<RaisedPetData>? pdata, object? inUserData)
    {
        if (ptype > 0)
            pCurrentPetType = ptype;
        foreach (var pet in pdata ?? [])
            pet.DumpData();
        pCurPetData = RaisedPetData.GetCurrentInstance(pCurrentPetType);
        if (
            pCurPetData is not { } current
            || IsInReadyStage(current)
            || !_CreateInstance
            || !current.pIsHatching && !IsPetInstanceAllowed(current)
        )
            mIsReady = true;
    }

    public void UnselectedPetCallback(int[] ptype, List<RaisedPetData>? pdata, object? inUserData) =>
        mIsUnselectedPetReady = true;

    /// <summary>Updates the display of needs, or removes it if there is no pet.</summary>
    public void UpdatePetMeter() => pBars.Show(pCurPetInstance);

    public void TakePicture(SceneObject inPet) => TakePicture(inPet, null);

    /// <summary>
    /// Photographs a pet. The listener receives "OnPreTakePicture" with the camera's object, then "OnPostTakePicture"
    /// with the picture.
    /// </summary>
    public void TakePicture(SceneObject inPet, SceneObject? inMessageObject) => pPhotos.Take(inPet, inMessageObject);

    /// <summary>Asks whether the pet should go to bed or wake up; returns false if that isn't possible now.</summary>
    public bool DoSleepPrompt(RaisedPet inPet, bool inOnlyForSleep) => pBedtime.Ask(inPet, inOnlyForSleep);

    public void SendPetToBed(RaisedPet inPet) => pBedtime.PutToBed(inPet);

    // Answers to the dialogs.

    public void OnSleepDBYes()
    {
        mQuestion.Close();
        if (pCurPetInstance is { } pet)
            pBedtime.Change(pet);
    }

    public void OnSleepDBNo() => mQuestion.Close();

    public void OnGrowDBYes()
    {
        mQuestion.Close();
        if (pCurPetInstance is { } pet)
            pGrowingUp.Grow(pet);
    }

    public void OnGrowDBNo() => mQuestion.Close();

    private static void Forget()
    {
        pInstance = null;
        pCurPetInstance = null;
        pCurPetData = null;
        pPetPairData = null;
        mIsReady = false;
        mIsUnselectedPetReady = false;
        mIsWumblePictureInitialized = false;
        pCheckPetAge = false;
        pLevelReady = false;
        pPendingMMOPetCheck = false;
        pCurrentPetType = 1;
        pNextRaisedPetIndex = 0;
    }

    private static bool HasTimedOut()
    {
        if (Clock.Real < mReadyBefore)
            return false;
        if (!mIsReady)
            Log.Error("The pet doesn't come in time: the level begins without it.");
        EndWaiting();
        return true;
    }

    private static void EndWaiting()
    {
        mIsReady = true;
        mIsUnselectedPetReady = true;
    }

    // Also called if the configuration has failed to load: there are no pets then, but the level must still start.
    private void Initialize()
    {
        mIsLoadingConfig = false;
        if (this == null)
            return;
        pCheckPetAge |= _CanCheckPetAge;
        pLevelReady = false;
        pAllPetLoaded = false;
        if (pInstance is { } first && first != this)
            HandOver(first);
        else
            Begin();
        pInstance!.pCreateInstance = pInstance._CreateInstance;
    }

    private void Begin()
    {
        pInstance = this;
        Owner.Keep();
        UserInfo.Init();
        mLoadData = true;
        PetPhotos.Begin();
        if (pPetPairData == null)
            LoadGlobals();
    }

    private void HandOver(RaisedPetManager first)
    {
        first.ResetData();
        first.TakeOver(this);
        first.pPetMeter = null;
        first.pAllPetLoaded = false;
        first.mPetNeedFinalize = false;
        Destroy(Owner);
    }

    private void LoadGlobals()
    {
        mHasAskedForGlobals = true;
        var config = PairDataConfig.pInstance;
        if (config != null)
            config.Load(Globals, OnGlobals, this);
        else
            mHasAskedForGlobals = false;
    }

    private void OnGlobals(PairData? pairs, object? inUserData)
    {
        mHasAskedForGlobals = false;
        if (pInstance != this || pairs == null)
            return;
        pPetPairData = pairs;
        pNextRaisedPetIndex = pairs.GetIntValue(NextIndexKey, 1);
        pCurrentPetType = pairs.GetIntValue(CurrentTypeKey, 1);
        ZVDebug.Log("Next pet index is " + PetTexts.Write(pNextRaisedPetIndex));
        ZVDebug.Log("Curr pet type is " + PetTexts.Write(pCurrentPetType));
    }

    /// <summary>Returns true if the pets were requested from the server and will arrive later.</summary>
    private bool LoadPets()
    {
        pPendingMMOPetCheck = false;
        if (IsActivePetDataReady())
        {
            mLoadData = false;
            RaisedPetGetCallback(pCurrentPetType, RaisedPetData.pActivePets[pCurrentPetType], null);
            mIsUnselectedPetReady = true;
            return false;
        }
        if (UserInfo.pHasFailed)
        {
            mLoadData = false;
            EndWaiting();
            return false;
        }
        if (!UserInfo.pIsReady || mHasAskedForGlobals)
            return false;
        mLoadData = false;
        RaisedPetData.GetSelectedRaisedPet(true, RaisedPetGetCallback, null);
        PetRankData.InitAchievementInfo(null);
        RaisedPetData.GetUnselectedPetsByTypes(GetPetTypeIds(), UnselectedPetCallback, null);
        return true;
    }

    private bool IsInReadyStage(RaisedPetData pet) => m_SetReadyStage.Contains(pet.pStage);
}
