namespace DEZidaz.Pet;

/// <summary>
/// A pet that the child raises, alive in the world: fed, brushed, played with and put to bed; grown up it carries its rider. Its
/// record keeps all that shall last, its kind says what it needs and likes.
/// </summary>
[Needs(typeof(ZVAnimator))]
[Needs(typeof(SoundSource))]
[Needs(typeof(SphereCollider))]
[Needs(typeof(ObjectClickable))]
[Needs(typeof(AIActor_Pet))]
public partial class RaisedPet : PetBase
{
    private const int FlyingLevel = 2;

    /// <summary>Hears what became of an action: "OnActionDone", "OnPettingStart", "OnPettingEnd", "MoveToDone".</summary>
    public SceneObject? _ActionDoneMessageObject;

    public string[] _FidgetAnim;
    public string _AnimBathFidget;
    public string _AnimNameIdleSad = "SitSad";
    public string _AnimNameIdleAngry = "SitAngry";

    /// <summary>For whoever leads it: the pet itself doesn't ask.</summary>
    [NotInScene]
    public bool _NoWalk;

    [NotInScene]
    public Transform mTransform = null!;

    [NotInScene]
    public bool mPetLoadDone;

    [NotInScene]
    public AIEntity? mCurrentAI;

    private RaisedPetTypeInfo? mTypeInfo;

    public delegate void PetJump(bool inIsJump);

    /// <summary>True at take-off, false at landing.</summary>
    public event PetJump? OnPetJump;

    [NotInScene]
    public RaisedPetData? pData { get; set; }

    [NotInScene]
    public RaisedPetTypeInfo? pTypeInfo
    {
        get => mTypeInfo;
        set => mTypeInfo = value;
    }

    [Living]
    public SphereCollider? pClickCollider
    {
        get => field.OrNull();
        private set;
    }

    private bool pIsEggling => pData?.pStage == RaisedPetStage.EGGINHAND;

    protected override void OnCreate()
    {
        base.OnCreate();
        MapRenderers();
    }

    protected override void Update()
    {
        if (!mPetLoadDone)
        {
            mPetLoadDone = true;
            return;
        }
        base.Update();
        if (pTypeInfo == null)
            return;
        UpdateMeters();
        UpdateTugOfWar();
        StayOnRider();
    }

    /// <summary>Binds it to its record, as soon as it was made.</summary>
    public void Init(RaisedPetData inData)
    {
        (pClickCollider, mTransform, pData, inData.pObject) = (Get<SphereCollider>(), Transform, inData, Owner);
        if (!inData.pTextureGenerated && !pIsEggling)
        {
            InitTextureFromData();
            inData.pTextureUpdated = inData.pTexture != null;
            SaveData();
        }
        ShowTuft(true);
        Measure();
        var type = pTypeInfo ?? RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(inData.PetTypeID);
        _AnimNameIdle = "SitIdle";
        _AnimNameSleep = "Sleep";
        _IdleAnimName = "SitIdle";
        _AnimNameWalk = "WalkTrot";
        _AnimNameRun = "Run";
        if (pIsEggling && type?._EgglingRunAnms is { Length: > 0 } runs)
            _AnimNameRun = runs[Chance.Range(0, runs.Length)];
        var parts = GetPettingParts(type);
        // The last place is for the rope.
        Initialize(Camera.Main, parts.Length + 1);
        InitBones();
        CacheMountBones();
        _PettingPartAnim = [.. parts.Select(part => part._Animation)];
        mFlySkillLevel = (int)GetSkillLevel(nameof(PetSkills.FLY));
        _CanFly = mFlySkillLevel > FlyingLevel;
    }

    public RaisedPetTypeInfo? GetTypeInfo() => mTypeInfo;

    /// <summary>Its kind says what it needs; its age follows from its record.</summary>
    public void SetTypeInfo(RaisedPetTypeInfo inTypeInfo)
    {
        pTypeInfo = inTypeInfo;
        SetAge(pData == null ? -1 : GetAgeIndex(pData.pStage), false, false);
        BuildMeters(inTypeInfo);
        CountTheNight();
        if (_SoundMapper.Length == 0)
            _SoundMapper = inTypeInfo._SoundMapper;
    }

    /// <summary>Shows another record.</summary>
    public void UpdateData(RaisedPetData inData, bool inNoHat)
    {
        (pData, inData.pObject) = (inData, Owner);
        UpdateAccessories(inData, inNoHat);
    }

    /// <summary>Marks its record; the server learns of it a moment later.</summary>
    public void SaveData() => pData?.SaveData();

    /// <summary>Tapped, it may want to sleep or to wake.</summary>
    public void OnActivate()
    {
        if (Get<ObjectClickable>() is not { } clickable || clickable._ActivateObject == null)
            RaisedPetManager.pInstance?.DoSleepPrompt(this, false);
    }

    public void SetClickActivateObject(SceneObject? inObject)
    {
        if (Get<ObjectClickable>() is { } clickable)
        {
            clickable._ActivateObject = inObject;
            clickable.Enabled = inObject != null;
        }
    }

    public AIEntity? AttachAI(string inName)
    {
        mCurrentAI = AIEntity.AttachAI(Owner, inName);
        if (mCurrentAI != null)
            mCurrentAI.AddStateToCurrent("Happy");
        return mCurrentAI;
    }

    public void DetachAI()
    {
        mCurrentAI = null;
        AIEntity.DetachAI(Owner);
    }

    public override void TriggerJumpEvent(bool inIsJump) => OnPetJump?.Invoke(inIsJump);

    /// <summary>A handler hears each jump once, however often it was added.</summary>
    public static void AddJumpEvent(RaisedPet? inPet, PetJump inHandler)
    {
        if (inPet == null)
            return;
        inPet.OnPetJump -= inHandler;
        inPet.OnPetJump += inHandler;
    }

    /// <summary>Nothing comes of a task yet.</summary>
    public void CheckForTaskCompletion(PetActions inAction) { }

    private void Report(string inMessage, object? inArgument = null)
    {
        if (_ActionDoneMessageObject == null)
            return;
        if (inArgument is null)
            _ActionDoneMessageObject.Send(inMessage);
        else
            _ActionDoneMessageObject.Send(inMessage, inArgument);
    }
}
