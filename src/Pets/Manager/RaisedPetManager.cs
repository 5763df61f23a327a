namespace DEZidaz.Pet;

/// <summary>Brings the child's pet into each scene that has room for one, looks after it there and has its changes saved.</summary>
public partial class RaisedPetManager : Component
{
    /// <summary>The login and each level load them, the logout forgets them.</summary>
    public static readonly Belonging Belonging = new("RaisedPetManager", () => { }, () => pIsReady, Reset);

    public bool _MeterPaused;
    public bool _CreateInstance = true;
    public Transform _PetStartMarker;
    public SceneObject _PetClickActivateObject;
    public SceneObject _EgglingClickActivateObject;
    public bool _FollowAvatar = true;
    public bool _CanCheckPetAge;
    public SoundClip _NursesryLongIntroLine1;

    /// <summary>Not only the pet of the day is there, but all of its kind.</summary>
    public bool _MultiPets;

    /// <summary>Who may come in; empty for all.</summary>
    public RaisedPetStage[] _NurseryAges = [];
    public bool _NoHat;
    public bool _UseMeterAutoSaving;
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>For these nobody waits.</summary>
    public RaisedPetStage[] m_SetReadyStage = [];
    public bool m_UpdateMeterVisibilityOnPetSleep;
    public List<SleepData> _SleepDataList = [];

    [Living]
    public static RaisedPetManager? pInstance { get => field.OrNull(); private set; }

    [Living]
    public static RaisedPetConfig? pConfigData => RaisedPetConfig.pInstance;

    public static bool pIsReady => true;

    /// <summary>The pet that is with the child in this scene.</summary>
    [Living]
    public static RaisedPet? pCurPetInstance { get => Companion.pCurrent as RaisedPet; set => Companion.pCurrent = value; }

    public static RaisedPetData? pCurPetData { get => Companion.pOwned as RaisedPetData; set => Companion.pOwned = value; }

    public static int pCurrentPetType { get; set; } = 1;

    /// <summary>The next free slot for a pet's pictures.</summary>
    public static int pNextRaisedPetIndex { get; set; }
    public static PairData? pPetPairData { get; set; }
    public static bool pCheckPetAge { get; set; }
    public static bool pLevelReady { get; set; }
    public static string pLevelName { get; set; } = "";
    public static bool pPendingMMOPetCheck { get; set; }

    public bool pAllPetLoaded { get; private set; }
    public bool pSetFollowAvatar { get; set; }
    public bool pCreateInstance { get; set; }
    public bool pDisablePetSwitch { get => field || pCurPetInstance is { pIsFlying: true }; set; }

    public static void Reset()
    {
        RaisedPetData.FlushAll();
        RaisedPetData.Reset();
        (pCurPetInstance, pCurPetData) = (null, null);
    }

    public static int[] GetPetTypeIds() => [.. pConfigData?._PetTypes.Select(type => type._TypeID) ?? []];

    public static bool IsActivePetDataReady() => pPetPairData != null && RaisedPetData.IsActivePetDataReady(pCurrentPetType);

    public static void SaveCurPetData() { }

    public static void SetAndSaveCurrentType(int inTypeID)
    {
        pCurrentPetType = inTypeID;
        SaveCurPetData();
    }

    /// <summary>A slot for a pet that has none yet.</summary>
    public static int TakeImagePosition()
    {
        var position = pNextRaisedPetIndex++;
        SaveCurPetData();
        return position;
    }

    /// <summary>For a new scene or another pet.</summary>
    public void ResetData() { }

    public void UpdatePetMeter() { }

    public void SendPetToBed(RaisedPet inPet) { }

    public void SetDefaultClickActivatedObject(RaisedPet inPet) { }

    public bool DoSleepPrompt(RaisedPet inPet, bool inOnlyForSleep) => false;

    public bool DoExitSleepPrompt(RaisedPet inPet, SoundClip[] inClips, LocaleString inText) => false;

    public static void SetAge(RaisedPetData inPet, int inAge, bool inSave) { }

    public static void StartHatching(RaisedPetData inPet) { }

    public static void StartHatching(string inTypeName) { }

    public bool CreateEggling() => false;

    public static bool IsPetHatched(RaisedPetData? inPet) => inPet != null && inPet.IsValid() && inPet.pStage is >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT;

    public static bool IsPetInstanceAllowed(RaisedPetData? inPet) =>
        inPet != null && inPet.IsValid() && (inPet.pStage == RaisedPetStage.EGGINHAND || IsPetHatched(inPet) && (pInstance == null || pInstance._NurseryAges.Length == 0 || pInstance._NurseryAges.Contains(inPet.pStage)));

    // The pet of an egg, and pictures.
    public static int GetSavedRandomPetID() => -1;

    public static int GetRandomPetID() => -1;

    public static int GetRandomPetID(List<RaisedPetTypeInfo> inCandidates) => -1;

    public static RaisedPetTypeInfo? FindCurrentMonthlyPet() => null;

    public static bool IsPetAcquired(RaisedPetTypeInfo inType) => false;

    public void UpdatePetPicture() { }

    public void TakePicture(SceneObject inPet) => TakePicture(inPet, null);

    /// <summary>Tells the listener with "OnPreTakePicture" (the camera's object), then "OnPostTakePicture" (the texture).</summary>
    public void TakePicture(SceneObject inPet, SceneObject? inMessageObject) { }
}
