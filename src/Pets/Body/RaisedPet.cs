namespace DEZidaz.Pet;

/// <summary>
/// A pet that the child raises, alive in the world: fed, brushed, played with and put to bed; grown up it carries its
/// rider. Its record keeps all that shall last, its kind says what it needs and likes. What it needs, learns, eats,
/// wears and so on are classes of their own, which it asks.
/// </summary>
[Needs(typeof(ZVAnimator))]
[Needs(typeof(SoundSource))]
[Needs(typeof(SphereCollider))]
[Needs(typeof(ObjectClickable))]
[Needs(typeof(AIActor_Pet))]
public partial class RaisedPet : PetBase
{
    private const Character_Action Dance = Character_Action.userAction2;
    private const string Baby = "Baby";

    /// <summary>Hears what became of an action: "OnActionDone", "OnPettingStart", "OnPettingEnd", "MoveToDone".</summary>
    public SceneObject? _ActionDoneMessageObject;

    // Its clips.
    public string[] _FidgetAnim;
    public string _AnimBathFidget;
    public string _AnimNameIdleSad = "SitSad";
    public string _AnimNameIdleAngry = "SitAngry";
    public string _AnimNameDrinkMilkshake = "DrinkMilkshake";

    /// <summary>Who swims on its back would hold its rider under water.</summary>
    public string _AnimNameSwimRidden = "Swim";

    /// <summary>One for each place where it can be stroked.</summary>
    public string[] _PettingPartAnim;

    // Its bones.
    public string _Bone_Head = "Head_J";
    public string _Bone_HeadScale = "HeadJScale";
    public string _Bone_Nose = "Nose";
    public string _Bone_RFinger = "RFinger";
    public string _Bone_Seat = "AvatarConstraint_J";
    public string _RootBone = "MainRoot";

    /// <summary>Coat, belly and marks of a pet that nobody has painted.</summary>
    public Color[] _Colors;

    /// <summary>Parts of the names of materials that show the coat; without more the first one.</summary>
    public string[] m_SkinMaterialsName = [""];

    /// <summary>
    /// Carries the material that takes the three colours, known by a part of its name; the body unless the template
    /// says otherwise.
    /// </summary>
    public Renderer? m_ColorMapRenderer;
    public string m_ColorMapMaterialName;
    public string[] m_ColorNames = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    /// <summary>For coats that are painted on the processor: where each colour lies.</summary>
    public Texture[] _ColorMasks;
    public Texture? _HighLightTex;
    public Texture? _ShadowTex;

    /// <summary>How large things are on it that were made for a pet of the middle age.</summary>
    public float _WearScale = 1;

    /// <summary>How a saddle is pressed together to lie close.</summary>
    public Vector3 _SaddleScale = Vector3.One;

    /// <summary>What each action changes; its kind's own unless the template says otherwise.</summary>
    public PetMeterActionData[] _ActionMeterData;
    public bool _UseMeterAutoSaving;

    /// <summary>Seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>It eats what belongs to other ages, too.</summary>
    [NotInScene]
    public bool _ForceEat;

    /// <summary>For whoever leads it: the pet itself doesn't ask.</summary>
    [NotInScene]
    public bool _NoWalk;

    /// <summary>How clean it looks.</summary>
    [NotInScene]
    public float _Cleaness = 1;

    [NotInScene]
    public Transform mTransform = null!;

    [NotInScene]
    public bool mPetLoadDone;

    [NotInScene]
    public AIEntity? mCurrentAI;

    /// <summary>A drink has been drunk.</summary>
    [NotInScene]
    public Action? OnDrinkIdleAnimationDone;

    public delegate void PetJump(bool inIsJump);

    /// <summary>True at take-off, false at landing.</summary>
    public event PetJump? OnPetJump;

    public RaisedPetData? pData { get; set; }

    public RaisedPetTypeInfo? pTypeInfo { get; set; }

    /// <summary>0 baby, 1 child, 2 teen, 3 adult; -1 before it has hatched.</summary>
    public override int pAge { get; set; }

    public PetAgeData? pCurAgeData { get; set; }

    /// <summary>Nothing sinks while it is cared for, or while nobody looks.</summary>
    public bool pMeterPaused { get; set; }

    /// <summary>Bars that show the needs.</summary>
    [Living]
    public UiPetMeter? pUiPetMeter
    {
        get => field.OrNull();
        set;
    }

    [Living]
    public SphereCollider? pClickCollider
    {
        get => field.OrNull();
        private set;
    }

    // Each knows one side of it.
    private PetMeters pMeters => field ??= new(this);
    private PetSchool pSchool => field ??= new(this);
    private PetGrip pGrip => field ??= new(this);
    private PetBreath pBreath => field ??= new(this);
    private PetMeals pMeals => field ??= new(this, pBreath);
    private PetStrokes pStrokes => field ??= new(this);
    private RopeGame pRopeGame => field ??= new(this);
    private PetCoat pCoat => field ??= new(this);
    private PetDirt pDirt => field ??= new(this, pCoat);
    private PetWardrobe pWardrobe => field ??= new(this, pCoat);
    private PetRider pRider => field ??= new(this);

    internal bool pIsEggling => pData?.pStage == RaisedPetStage.EGGINHAND;

    internal bool pIsBaby => pCurAgeData?._Name == Baby;

    protected override void OnCreate()
    {
        base.OnCreate();
        pCoat.FindParts();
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
            pCoat.Begin();
            inData.pTextureUpdated = inData.pTexture != null;
            SaveData();
        }
        pWardrobe.ShowTuft(true);
        pGrip.Measure();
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
        pRider.FindBones();
        _PettingPartAnim = [.. parts.Select(part => part._Animation)];
        pSchool.Begin();
    }

    /// <summary>Head, and the places where it can be stroked.</summary>
    public virtual void InitBones()
    {
        if (!pIsEggling)
            SetHeadBoneFind(_Bone_HeadScale);
        foreach (var part in FindPettingParts())
            SetPettingBone(part._ParentBone, part._BoneName, part._Offset, part._CollRadius);
        SetSparePart(null);
    }

    /// <summary>Its kind says what it needs; its age follows from its record.</summary>
    public void SetTypeInfo(RaisedPetTypeInfo inTypeInfo)
    {
        pTypeInfo = inTypeInfo;
        SetAge(pData == null ? -1 : GetAgeIndex(pData.pStage), false, false);
        if (_ActionMeterData.Length == 0)
            _ActionMeterData = inTypeInfo.GetActionMeters(pIsEggling);
        if (pData is { } data)
            pMeters.Build(inTypeInfo, data, pIsEggling);
        // A pet that was in bed when the program ended has slept since then.
        if (pData is { pIsSleeping: false, pNoSave: false } rested && rested.pSleepTime != default)
            DoWakeUp();
        if (_SoundMapper.Length == 0)
            _SoundMapper = inTypeInfo._SoundMapper;
    }

    protected override void Update()
    {
        if (!mPetLoadDone)
        {
            mPetLoadDone = true;
            return;
        }
        base.Update();
        if (pTypeInfo is not { } type)
            return;
        if (!pMeterPaused)
            pMeters.Sink(Clock.Delta, type._UpdateFrequency);
        pRopeGame.Wait();
        pRider.GoOn();
    }

    /// <summary>All bones have their poses by now.</summary>
    protected override void LateUpdate()
    {
        pRider.TakeSeat();
        base.LateUpdate();
    }

    /// <summary>Shows another record.</summary>
    public void UpdateData(RaisedPetData inData, bool inNoHat)
    {
        pData = inData;
        inData.pObject = Owner;
        pWardrobe.LoadAgain(inData, inNoHat);
    }

    /// <summary>Marks its record; the server learns of it a moment later.</summary>
    public void SaveData() => pData?.SaveData();

    // It feels as its needs are.

    /// <summary>Shows how it feels, and how dirty it is.</summary>
    public virtual void ApplyMeter()
    {
        var happiness = GetMeterValue(RaisedPetMeterType.HAPPINESS);
        var fullness = GetMeterValue(RaisedPetMeterType.HUNGER);
        var energy = GetMeterValue(RaisedPetMeterType.ENERGY);
        foreach (var (mood, on) in PetFeelings.Of(happiness, fullness, energy))
            SetMood(mood, on);
        SetCleaness(GetMeterValue(RaisedPetMeterType.CLEANESS));
        // A pet that sits still shows its new mood at once.
        if (mState == Character_State.idle && mLastAnimName == mIdleAnimName && mIdleAnimName != GetIdleAnimationName())
            PlayIdleAnimation();
    }

    /// <summary>
    /// What a finished action changes; the share says how much of it was done, or how many minutes it slept.
    /// </summary>
    public void UpdateActionMeters(PetActions inAction, float inPercentage, bool inUpdateSkill)
    {
        if (inUpdateSkill)
            pSchool.Practise(inAction);
        pMeters.Take(inAction, inPercentage);
        SaveData();
    }

    /// <summary>Sits as its mood is.</summary>
    public override string GetIdleAnimationName()
    {
        if (_IdleAnimName != _AnimNameIdle && _IdleAnimName != _AnimNameIdleSad && _IdleAnimName != _AnimNameIdleAngry)
            return _IdleAnimName;
        return HasMood(Character_Mood.sad) ? _AnimNameIdleSad
            : HasMood(Character_Mood.angry) ? _AnimNameIdleAngry
            : _AnimNameIdle;
    }

    // It plays.

    /// <summary>Begins a game with a rope, or ends it without one; false if the pet refuses.</summary>
    public bool SetTOW(Transform? inRope)
    {
        if (inRope == null)
            pRopeGame.End();
        else if (!pMeals.Takes(PetToyType.TOW))
            return pMeals.Refuse(inRope, true);
        else
            pRopeGame.Begin(inRope);
        return true;
    }

    public override void RepeatAction()
    {
        var isPulling = pRopeGame.IsPulling;
        base.RepeatAction();
        if (isPulling && mState == Character_State.action)
            pRopeGame.GoOn();
    }

    public override void ActionDone(Character_Action inAction, bool inEnded, Transform? inObject)
    {
        if (inAction == Dance)
            Report("OnActionDone", PetActions.DANCE);
        else if (inAction == PetMeals.Refusal)
            pMeals.Finish(PetActions.REFUSE, inObject);
        else if (inAction == Character_Action.eat)
            pMeals.End(inObject);
    }

    // It is stroked.

    public override void EnablePetting(bool inOn)
    {
        if (!mCanBePetted)
            return;
        base.EnablePetting(inOn);
        // It is felt for like a part of the pet, but stays in sight.
        if (mTOWObj != null)
            mTOWObj.Owner.Active = true;
        pStrokes.MakeRoom(inOn);
    }

    public override void PettingStarted(string inPart)
    {
        base.PettingStarted(inPart);
        pStrokes.Begin();
    }

    public override bool DoPettingAction(string inPart)
    {
        if (pStrokes.Brush != null || mTOWObj == null)
            return pStrokes.Enjoy(inPart);
        pRopeGame.Pull(mTOWObj);
        return true;
    }

    public override bool UpdatePetting()
    {
        var goesOn = base.UpdatePetting();
        if (goesOn)
            pStrokes.GoOn(mPettingEnergy);
        return goesOn;
    }

    public override bool CheckPetting()
    {
        var isPetted = base.CheckPetting();
        pStrokes.ShowCursor(isPetted);
        return isPetted;
    }

    public override void ProcessPettingEnded(string inPart)
    {
        base.ProcessPettingEnded(inPart);
        pStrokes.End(isGame: mTOWObj != null);
    }

    // It goes about.

    public override void PlayMoveAnimation()
    {
        if (pWaterObject == null)
        {
            base.PlayMoveAnimation();
            return;
        }
        // With a speed it would walk.
        StandStill();
        PlayAnim(_AnimNameSwim, -1, 1, 0);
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
        if (pHeel.ChooseSide(mAvatarOffsetOffset, out var angle, out var distance))
            pHeel.Place(angle, distance, _AvatarDistanceCheckInterval, _MaxHeightDiffWithAvatar);
    }

    internal void Report(string message, object? argument = null)
    {
        if (_ActionDoneMessageObject == null)
            return;
        if (argument is null)
            _ActionDoneMessageObject.Send(message);
        else
            _ActionDoneMessageObject.Send(message, argument);
    }

    /// <summary>The rope is felt for like a part of the pet.</summary>
    internal void SetSparePart(SceneObject? rope)
    {
        if (mNumPettingBones < mPettingBones.Length)
            mPettingBones[mNumPettingBones] = rope;
    }

    /// <summary>Its record says so as long as nobody has told it.</summary>
    private RaisedPetTypeInfo? FindKind() =>
        pTypeInfo ?? RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(pData?.PetTypeID ?? 0);

    private PetPettingBoneInfo[] FindPettingParts() => FindKind()?.GetPettingParts(pIsEggling) ?? [];
}
