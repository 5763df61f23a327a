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

    public delegate void PetJump(bool inIsJump);

    /// <summary>True at take-off, false at landing.</summary>
    public event PetJump? OnPetJump;

    [NotInScene]
    public RaisedPetData? pData { get; set; }

    [NotInScene]
    public RaisedPetTypeInfo? pTypeInfo { get; set; }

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
        pClickCollider = Get<SphereCollider>();
        mTransform = Transform;
        pData = inData;
        inData.pObject = Owner;
        if (!inData.pTextureGenerated && !pIsEggling)
        {
            InitTextureFromData();
            inData.pTextureUpdated = inData.pTexture != null;
            SaveData();
        }
        ShowTuft(true);
        Measure();
        _AnimNameIdle = "SitIdle";
        _AnimNameSleep = "Sleep";
        _IdleAnimName = "SitIdle";
        _AnimNameWalk = "WalkTrot";
        _AnimNameRun = "Run";
        if (pIsEggling && FindKind()?._EgglingRunAnms is { Length: > 0 } runs)
            _AnimNameRun = runs[Chance.Range(0, runs.Length)];
        var parts = FindPettingParts();
        // The last place is for the rope.
        Initialize(Camera.Main, parts.Length + 1);
        InitBones();
        CacheMountBones();
        _PettingPartAnim = [.. parts.Select(part => part._Animation)];
        mFlySkillLevel = (int)GetSkillLevel(nameof(PetSkills.FLY));
        _CanFly = mFlySkillLevel > FlyingLevel;
    }

    public RaisedPetTypeInfo? GetTypeInfo() => pTypeInfo;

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
        pData = inData;
        inData.pObject = Owner;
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
        if (Get<ObjectClickable>() is not { } clickable)
            return;
        clickable._ActivateObject = inObject;
        clickable.Enabled = inObject != null;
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

    public override bool IsSwimming() => _IdleAnimName == _AnimNameSwim;

    /// <summary>Sits as its mood is.</summary>
    public override string GetIdleAnimationName()
    {
        if (_IdleAnimName != _AnimNameIdle && _IdleAnimName != _AnimNameIdleSad && _IdleAnimName != _AnimNameIdleAngry)
            return _IdleAnimName;
        return HasMood(Character_Mood.sad) ? _AnimNameIdleSad
            : HasMood(Character_Mood.angry) ? _AnimNameIdleAngry
            : _AnimNameIdle;
    }

    public override void PlayMoveAnimation()
    {
        if (pWaterObject != null)
            PlayAnim(_AnimNameSwim, -1, 1, 0);
        else
            base.PlayMoveAnimation();
    }

    public override void DoFidget()
    {
        if (_FidgetAnim.Length > 0 && pWaterObject == null)
            PlayAnim(_FidgetAnim[Chance.Range(0, _FidgetAnim.Length)]);
    }

    /// <summary>It finds its way step by step.</summary>
    public override void GenerateMoveToPath() { }

    public override void MoveToDone(Transform? inTarget)
    {
        base.MoveToDone(inTarget);
        if (inTarget != null)
            Report("MoveToDone", inTarget.Owner);
    }

    /// <summary>Without a free place the goal stays where it was.</summary>
    public override void UpdateAvatarTargetPosition()
    {
        if (ChooseSide(mAvatarOffsetOffset, out var angle, out var distance))
            PlaceTarget(angle, distance, _AvatarDistanceCheckInterval, _MaxHeightDiffWithAvatar);
    }

    /// <summary>Its record says so as long as nobody has told it.</summary>
    private RaisedPetTypeInfo? FindKind() =>
        pTypeInfo ?? RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(pData?.PetTypeID ?? 0);

    private PetPettingBoneInfo[] FindPettingParts() => FindKind()?.GetPettingParts(pIsEggling) ?? [];

    private void Report(string message, object? argument = null)
    {
        if (_ActionDoneMessageObject == null)
            return;
        if (argument is null)
            _ActionDoneMessageObject.Send(message);
        else
            _ActionDoneMessageObject.Send(message, argument);
    }
}
