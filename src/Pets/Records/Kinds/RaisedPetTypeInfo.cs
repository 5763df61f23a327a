namespace DEZidaz.Pet;

/// <summary>A kind of pet: its models at each age, needs, skills, sounds and texts.</summary>
[SceneRecord]
public class RaisedPetTypeInfo
{
    public string _Name = "";
    public int _TypeID;
    public RaisedPetGrowthState[] _GrowthStates = [];
    public RaisedPetMeterInfo[] _Meters = [];

    /// <summary>In minutes.</summary>
    public float _HatchDuration = 60;
    public Texture? _InitTexture;

    /// <summary>Seconds between two updates of the needs.</summary>
    public float _UpdateFrequency = 6;
    public PetPettingBoneInfo[] _PettingBoneInfo = [];

    /// <summary>In the order baby, child, teen, adult, titan.</summary>
    public PetAgeData[] _AgeData = [];
    public PetMeterActionData[] _ActionMeterData = [];
    public LocaleString[] _SleepText = [];
    public SoundClip[] _SleepMsgVO = [];
    public LocaleString _WakeupText = new();
    public SoundClip? _WakeMsgVO;
    public string _MeterUIName = "PfUiWyrmlingMeter";
    public SFXMap[] _SoundMapper = [];
    public string _PilotAnimRes = "RS_SHARED/WyrmlingFlyAvatar.kelbox";
    public string _PetTextureRes = "RS_SHARED/PetWyrmlingTextures.kelbox";
    public RaisedPetAccInfo[] _AccTypeInfo = [];
    public string _CertificatePfName = "PfUiPetCertificate";
    public Texture? _CertificateImageIcon;

    // Settings for an egg in hand, which replace those above.
    public string _EgglingPrefabName = "RS_SHARED/WumbleEggling.kelbox/PfWumbleEggling";
    public string[] _EgglingTextures = [];
    public PetPettingBoneInfo[] _EgglingPettingBoneInfo = [];
    public string _EgglingMeterUIName = "";
    public float _EgglingClickRadius = .4f;
    public RaisedPetMeterInfo[] _EgglingMeters = [];
    public PetMeterActionData[] _EgglingActionMeterData = [];
    public LocaleString[] _EgglingSleepText = [];
    public SoundClip[] _EgglingSleepMsgVO = [];
    public LocaleString _EgglingWakeupText = new();
    public SoundClip? _EgglingWakeMsgVO;
    public string[] _EgglingRunAnms = [];
    public PetAgeBoneData _EggPictureScaleData = new();

    public AnimationBundleData[] _AnimationBundleData = [];
    public string _BerryGroupObjectName = "";
    public string[] _PrtTrainingSkills = [];
    public string[] _PrtBreathAttack = [];
    public string[] _AniBreathAttack = [];
    public string _PrtTargetAttack = "";
    public string[] _AniEatBerry = [];
    public float _BirthScale = 1;
    public float _MountedMinCameraDistance = 2;

    // Weights for drawing the kind of a new egg: while there is a pet of the month that the child doesn't have, without
    // a pet of the month, and once the child has it.
    public int _PrimaryWeightage = 1;
    public int _BaseWeightage = 1;
    public int _SecondaryWeightage = 1;

    /// <summary>Month and day, such as "12/15". Only set for a pet of the month.</summary>
    public string _AvailabilityStartDate = "";
    public string _AvailabilityEndDate = "";
    public BerryGroupData _BerryGroupData = new();
    public Texture? _PetIcon;

    /// <summary>Weight in the current draw.</summary>
    public int pWeightage { get; set; }

    internal RaisedPetMeterInfo[] GetMeters(bool isEgg) => isEgg ? _EgglingMeters : _Meters;

    internal PetMeterActionData[] GetActionMeters(bool isEgg) => isEgg ? _EgglingActionMeterData : _ActionMeterData;

    internal string GetMeterUIName(bool isEgg) => isEgg ? _EgglingMeterUIName : _MeterUIName;

    internal PetPettingBoneInfo[] GetPettingParts(bool isEgg) => isEgg ? _EgglingPettingBoneInfo : _PettingBoneInfo;

    /// <summary>Random text and voice-over that ask about bedtime; null if there are none.</summary>
    internal LocaleString? GetSleepText(bool isEgg, out SoundClip? voice)
    {
        var texts = isEgg ? _EgglingSleepText : _SleepText;
        var voices = isEgg ? _EgglingSleepMsgVO : _SleepMsgVO;
        var index = texts.Length == 0 ? 0 : Chance.Range(0, texts.Length);
        voice = texts.Length == 0 ? null : voices.ElementAtOrDefault(index).OrNull();
        return texts.ElementAtOrDefault(index);
    }

    internal LocaleString GetWakeText(bool isEgg, out SoundClip? voice)
    {
        voice = (isEgg ? _EgglingWakeMsgVO : _WakeMsgVO).OrNull();
        return isEgg ? _EgglingWakeupText : _WakeupText;
    }

    /// <summary>The model that a pet has at its age; null if the model belongs to another kind.</summary>
    public RaisedPetResourceInfo? FindResourceInfo(RaisedPetData inPet)
    {
        var age = RaisedPetData.GetAgeIndex(inPet.pStage);
        return age < _AgeData.Length
            ? Array.Find(_AgeData[age]._PetResList, model => model._Prefab == inPet.Geometry)
            : null;
    }

    public string FindTextureTypeName(RaisedPetData inPet) => FindResourceInfo(inPet)?._TextureTypeName ?? "";

    public int FindColorKitCatID(RaisedPetData inPet) => FindResourceInfo(inPet)?._ColorKitCatID ?? 0;

    /// <summary>Shop category with accessories of this type for the pet; 0 for none.</summary>
    public int FindAccCatID(RaisedPetData inPet, RaisedPetAccType inType)
    {
        if (Array.Find(_AccTypeInfo, accessory => accessory._Type == inType) is { _CatID: > 0 } found)
            return found._CatID;
        if (inType == RaisedPetAccType.Texture)
            return FindColorKitCatID(inPet);
        ZVDebug.LogError("Category ID not found");
        return 0;
    }

    public bool HasAccessory(RaisedPetAccType inType) =>
        Array.Exists(_AccTypeInfo, accessory => accessory._Type == inType);
}
