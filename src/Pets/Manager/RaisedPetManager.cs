namespace DEZidaz.Pet;

/// <summary>
/// Brings the child's pet into each scene that has room for one, looks after it there and has its changes saved. The first manager stays
/// for the whole visit; those of later scenes give it their settings and go. Nobody ever waits for a pet that can't come.
/// </summary>
public partial class RaisedPetManager : PetSceneSettings
{
    /// <summary>The login and each level load them, the logout forgets them.</summary>
    public static readonly Belonging Belonging = new("RaisedPetManager", PetScenes.BringManager, () => pIsReady, Reset);

    /// <summary>The child's record of what is kept about all its pets.</summary>
    private const string Globals = "Global";
    private const string NextIndexKey = "NextRaisedPetIndex";
    private const string CurrentTypeKey = "CurrentRaisedPetType";

    /// <summary>Seconds after which a level begins without its pet.</summary>
    private const float Patience = 6;

    // These two stay as the first scene has them.

    /// <summary>Brings all pets of the type into the scene, not only the pet of the day.</summary>
    public bool _MultiPets;

    /// <summary>A sleeping pet's needs aren't shown.</summary>
    public bool m_UpdateMeterVisibilityOnPetSleep;

    private static bool mIsReady;
    private static bool mIsUnselectedPetReady;
    private static bool mIsLoadingConfig;
    private static double mReadyBefore;

    /// <summary>The picture of the current pet was looked for.</summary>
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

    /// <summary>Whether a level may begin: the pet is there, or none will come.</summary>
    public static bool pIsReady
    {
        get
        {
            if (mIsLoadingConfig)
                return IsPatienceLost();
            return pInstance is not { } manager
                || mIsReady && mIsUnselectedPetReady
                || !manager.pIsAtWork
                || IsPatienceLost();
        }
    }

    /// <summary>The pet that is with the child in this scene.</summary>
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

    /// <summary>The child's record "Global", once it is there.</summary>
    public static PairData? pPetPairData { get; set; }

    /// <summary>The pet may have grown up enough since.</summary>
    public static bool pCheckPetAge { get; set; }
    public static bool pLevelReady { get; set; }

    /// <summary>The scene that it works for.</summary>
    public static string pLevelName { get; set; } = "";
    public static bool pPendingMMOPetCheck { get; set; }

    public bool pAllPetLoaded { get; private set; }
    public bool pSetFollowAvatar { get; set; }
    public bool pCreateInstance { get; set; }

    /// <summary>Shows how the pet feels; none where nobody wants to know.</summary>
    [Living]
    public UiPetMeter? pPetMeter
    {
        get => field.OrNull();
        set;
    }

    /// <summary>In the air nobody changes pets.</summary>
    public bool pDisablePetSwitch
    {
        get => field || pCurPetInstance is { pIsFlying: true };
        set;
    }

    private Bedtime pBedtime => field ??= new(this, mQuestion);
    private GrowingUp pGrowingUp => field ??= new(this, mQuestion);
    private PetBars pBars => field ??= new(this);
    private PetPhotos pPhotos => field ??= new(this);

    /// <summary>It was asked for and hasn't answered yet, however long that takes.</summary>
    internal bool pIsPetComing => pIsAtWork && mPetNeedFinalize && !pAllPetLoaded;

    // In a scene without pets it only saves.
    private bool pIsAtWork => ResourceManager.pCurrentLevel == pLevelName;

    /// <summary>The child leaves: what it has changed is sent, then all is forgotten.</summary>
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

    /// <summary>From now on it is the child's pet, also tomorrow; the one before waits at home.</summary>
    internal static void Choose(RaisedPetData inPet)
    {
        RaisedPetData.SetSelectedPet(inPet.RaisedPetID, true, null, inPet);
        OwnPets.Change(pCurPetData, inPet);
        OwnPets.KeepOneActive(inPet);
        pCurPetData = inPet;
        SetAndSaveCurrentType(inPet.PetTypeID);
    }

    /// <summary>The kind that the current egg holds.</summary>
    public static int GetSavedRandomPetID() => pCurPetData is { } egg ? EggLottery.Draw(egg) : -1;

    /// <summary>A slot of its own for a pet that has none yet, also if the count was lost.</summary>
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
        mReadyBefore = Clock.Real + Patience;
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
        // The server is asked only once it has all changes; who is known here already, such as a newborn, needn't wait for that.
        if (mLoadData && (IsActivePetDataReady() || !RaisedPetData.pSetRaisedPet) && LoadPets())
            return;
        if (pCreateInstance)
            CreateInstances();
        else
            WatchPet();
    }

    protected override void OnQuit() => RaisedPetData.FlushAll();

    /// <summary>The level is shown, so there is time to send what else has changed.</summary>
    public void OnLevelReady()
    {
        pLevelReady = true;
        RaisedPetData.FlushAll();
    }

    /// <summary>For a new scene or another pet.</summary>
    public void ResetData()
    {
        pCurPetInstance = null;
        if (pCurPetData?.PetTypeID == pCurrentPetType)
            pCurPetData = RaisedPetData.GetCurrentInstance(pCurrentPetType);
        mIsReady = false;
        mIsUnselectedPetReady = false;
        mLoadData = true;
        mReadyBefore = Clock.Real + Patience;
    }

    /// <summary>Hears which pets are selected; none also if nobody knows.</summary>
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

    /// <summary>The current pet's needs are shown, or nobody's.</summary>
    public void UpdatePetMeter() => pBars.Show(pCurPetInstance);

    public void TakePicture(SceneObject inPet) => TakePicture(inPet, null);

    /// <summary>
    /// The listener hears "OnPreTakePicture" with the camera's object, then "OnPostTakePicture" with the picture.
    /// </summary>
    public void TakePicture(SceneObject inPet, SceneObject? inMessageObject) => pPhotos.Take(inPet, inMessageObject);

    /// <summary>Asks whether it may sleep or wake; false if it isn't the moment for it.</summary>
    public bool DoSleepPrompt(RaisedPet inPet, bool inOnlyForSleep) => pBedtime.Ask(inPet, inOnlyForSleep);

    public void SendPetToBed(RaisedPet inPet) => pBedtime.PutToBed(inPet);

    // The child's answers.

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

    private static bool IsPatienceLost()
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

    // Also without any kinds: then there are no pets, but nobody waits.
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

    /// <summary>True if the answer comes later.</summary>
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
