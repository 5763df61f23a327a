namespace DEZidaz.Pet;

/// <summary>
/// The child's pet in the scene: can be fed, brushed, played with and put to bed, and ridden once it has grown up. <see
/// cref="RaisedPetData"/> stores its lasting state, <see cref="RaisedPetTypeInfo"/> defines its kind. Needs, skills,
/// meals, accessories and so on have a class each.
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

    /// <summary>Receives the messages "OnActionDone", "OnPettingStart", "OnPettingEnd" and "MoveToDone".</summary>
    public SceneObject? _ActionDoneMessageObject;

    /// <summary>Clips that an idle pet plays now and then. The first one must suit a sad or angry pet, which plays no other.</summary>
    public string[] _FidgetAnim;

    // Animation clips.
    public string _AnimBathFidget;
    public string _AnimNameIdleSad = "SitSad";
    public string _AnimNameIdleAngry = "SitAngry";
    public string _AnimNameDrinkMilkshake = "DrinkMilkshake";

    /// <summary>Swimming animation with a rider; must not be on the back, or the rider would be under water.</summary>
    public string _AnimNameSwimRidden = "Swim";

    /// <summary>Animations for petting, one per body part.</summary>
    public string[] _PettingPartAnim;

    // Bone names.
    public string _Bone_Head = "Head_J";
    public string _Bone_HeadScale = "HeadJScale";
    public string _Bone_Nose = "Nose";
    public string _Bone_RFinger = "RFinger";
    public string _Bone_Seat = "AvatarConstraint_J";
    public string _RootBone = "MainRoot";

    /// <summary>Default colors of coat, belly and marks, for pets that weren't painted.</summary>
    public Color[] _Colors;

    /// <summary>Name fragments of the materials that show the coat; an empty one matches the first material.</summary>
    public string[] m_SkinMaterialsName = [""];

    /// <summary>
    /// Renderer of the material with the three coat colors, which is found by a fragment of its name. Defaults to the
    /// body.
    /// </summary>
    public Renderer? m_ColorMapRenderer;
    public string m_ColorMapMaterialName;
    public string[] m_ColorNames = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    /// <summary>Masks of the three colors, for coats that are composed on the CPU.</summary>
    public Texture[] _ColorMasks;
    public Texture? _HighLightTex;
    public Texture? _ShadowTex;

    /// <summary>Scale of accessories and toys on this pet; they are made for the middle age.</summary>
    public float _WearScale = 1;

    /// <summary>Scale that makes saddles fit closely.</summary>
    public Vector3 _SaddleScale = Vector3.One;

    /// <summary>Effects of each action on the needs; defaults to those of the pet's kind.</summary>
    public PetMeterActionData[] _ActionMeterData;
    public bool _UseMeterAutoSaving;

    /// <summary>In seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>Accepts food for other ages as well.</summary>
    [NotInScene]
    public bool _ForceEat;

    /// <summary>Set by whoever controls the pet, which ignores it itself.</summary>
    [NotInScene]
    public bool _NoWalk;

    /// <summary>Displayed cleanliness, from 0 to 1.</summary>
    [NotInScene]
    public float _Cleaness = 1;

    [NotInScene]
    public Transform mTransform = null!;

    [NotInScene]
    public bool mPetLoadDone;

    [NotInScene]
    public AIEntity? mCurrentAI;

    /// <summary>Called when the pet has finished a drink.</summary>
    [NotInScene]
    public Action? OnDrinkIdleAnimationDone;

    public delegate void PetJump(bool inIsJump);

    /// <summary>Raised with true at take-off and false at landing.</summary>
    public event PetJump? OnPetJump;

    public RaisedPetData? pData { get; set; }

    public RaisedPetTypeInfo? pTypeInfo { get; set; }

    /// <summary>0 baby, 1 child, 2 teen, 3 adult; -1 before hatching.</summary>
    public override int pAge { get; set; }

    public PetAgeData? pCurAgeData { get; set; }

    /// <summary>True while the needs don't decrease, for instance during care.</summary>
    public bool pMeterPaused { get; set; }

    /// <summary>Progress bars that show the needs.</summary>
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

    // One class per aspect of the pet.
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

    /// <summary>Binds the new pet to its record; called once after it was created.</summary>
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
        pCoat.ShowMark(true);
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
        // One extra slot for the rope.
        Initialize(Camera.Main, parts.Length + 1);
        InitBones();
        pRider.FindBones();
        _PettingPartAnim = [.. parts.Select(part => part._Animation)];
        pSchool.Begin();
    }

    /// <summary>Sets up the head bone and the petting parts.</summary>
    public virtual void InitBones()
    {
        if (!pIsEggling)
            SetHeadBoneFind(_Bone_HeadScale);
        foreach (var part in FindPettingParts())
            SetPettingBone(part._ParentBone, part._BoneName, part._Offset, part._CollRadius);
        SetSparePart(null);
    }

    /// <summary>Sets the pet's kind, which defines its needs, and applies the age from its record.</summary>
    public void SetTypeInfo(RaisedPetTypeInfo inTypeInfo)
    {
        pTypeInfo = inTypeInfo;
        SetAge(pData == null ? -1 : GetAgeIndex(pData.pStage), false, false);
        if (_ActionMeterData.Length == 0)
            _ActionMeterData = inTypeInfo.GetActionMeters(pIsEggling);
        if (pData is { } data)
            pMeters.Build(inTypeInfo, data, pIsEggling);
        // If the game was quit while the pet was in bed, it has slept until now.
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

    /// <summary>Runs after the animation has posed all bones.</summary>
    protected override void LateUpdate()
    {
        pRider.TakeSeat();
        base.LateUpdate();
    }

    /// <summary>Switches to another record and reloads the accessories.</summary>
    public void UpdateData(RaisedPetData inData, bool inNoHat)
    {
        pData = inData;
        inData.pObject = Owner;
        pWardrobe.LoadAgain(inData, inNoHat);
    }

    /// <summary>Marks the record as changed; it is sent to the server shortly afterward.</summary>
    public void SaveData() => pData?.SaveData();

    // Mood.

    /// <summary>Updates mood and dirt from the needs.</summary>
    public virtual void ApplyMeter()
    {
        var happiness = GetMeterValue(RaisedPetMeterType.HAPPINESS);
        var fullness = GetMeterValue(RaisedPetMeterType.HUNGER);
        var energy = GetMeterValue(RaisedPetMeterType.ENERGY);
        foreach (var (mood, on) in PetFeelings.Of(happiness, fullness, energy))
            SetMood(mood, on);
        SetCleaness(GetMeterValue(RaisedPetMeterType.CLEANESS));
        // A sitting pet switches to the idle animation of its new mood at once.
        if (mState == Character_State.idle && mLastAnimName == mIdleAnimName && mIdleAnimName != GetIdleAnimationName())
            PlayIdleAnimation();
    }

    /// <summary>
    /// Applies the effects of a finished action. inPercentage is the share that was completed, or for sleep the number
    /// of minutes.
    /// </summary>
    public void UpdateActionMeters(PetActions inAction, float inPercentage, bool inUpdateSkill)
    {
        if (inUpdateSkill)
            pSchool.Practise(inAction);
        pMeters.Take(inAction, inPercentage);
        SaveData();
    }

    /// <summary>Idle animation for the current mood.</summary>
    public override string GetIdleAnimationName()
    {
        if (_IdleAnimName != _AnimNameIdle && _IdleAnimName != _AnimNameIdleSad && _IdleAnimName != _AnimNameIdleAngry)
            return _IdleAnimName;
        return HasMood(Character_Mood.sad) ? _AnimNameIdleSad
            : HasMood(Character_Mood.angry) ? _AnimNameIdleAngry
            : _AnimNameIdle;
    }

    // Play.

    /// <summary>Starts a tug of war, or ends it if there is no rope; returns false if the pet refuses.</summary>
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

    // Petting.

    public override void EnablePetting(bool inOn)
    {
        if (!mCanBePetted)
            return;
        base.EnablePetting(inOn);
        // The rope takes up a petting slot, but has to stay visible.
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

    // Movement.

    public override void PlayMoveAnimation()
    {
        if (pWaterObject == null)
        {
            base.PlayMoveAnimation();
            return;
        }
        // Any speed would blend in the walking animation.
        StandStill();
        PlayAnim(_AnimNameSwim, -1, 1, 0);
    }

    public override void DoFidget()
    {
        if (_FidgetAnim.Length == 0 || pWaterObject != null)
            return;
        var isUnhappy = HasMood(Character_Mood.sad) || HasMood(Character_Mood.angry);
        PlayAnim(_FidgetAnim[isUnhappy ? 0 : Chance.Range(0, _FidgetAnim.Length)]);
    }

    /// <summary>Does nothing: raised pets find their way step by step, without a spline.</summary>
    public override void GenerateMoveToPath() { }

    public override void MoveToDone(Transform? inTarget)
    {
        base.MoveToDone(inTarget);
        if (inTarget != null)
            Report("MoveToDone", inTarget.Owner);
    }

    /// <summary>If there is no free place, the follow position stays where it was.</summary>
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

    /// <summary>Puts the rope into the spare petting slot, so that touches on it are detected.</summary>
    internal void SetSparePart(SceneObject? rope)
    {
        if (mNumPettingBones < mPettingBones.Length)
            mPettingBones[mNumPettingBones] = rope;
    }

    /// <summary>The pet's kind; looked up by its record until it has been set.</summary>
    private RaisedPetTypeInfo? FindKind() =>
        pTypeInfo ?? RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(pData?.PetTypeID ?? 0);

    private PetPettingBoneInfo[] FindPettingParts() => FindKind()?.GetPettingParts(pIsEggling) ?? [];
}
