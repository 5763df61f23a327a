namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>What nothing outside asks of a child's pet at present, by the names that it was given.</summary>
public partial class RaisedPet
{
    private static readonly string[] BathBones =
    [
        "LWing04",
        "RWing04",
        "FaceL",
        "FaceR",
        "HeadJ",
        "LElb",
        "RElb",
        "LAnkl",
        "RAnkl",
        "Chst",
        "Hip",
        "Tail02",
        "Tail03",
        "Tail04",
        "Tail05",
    ];

    public string _MountAnimationBundleType = "Flight";
    public string _PetCareAnimationBundleType = "PlayCare";

    public RaisedPetMeterInstance[] mMeterInstances => mMeters.All;
    public float mUpdateTimer => mMeters.SinceStep;
    public float mMeterAutoSaveTimer => mMeters.SinceSave;
    public bool mIsMeterDirty => mMeters.AreUnsaved;
    public float mSkillLevel => mSchool.Total;
    public float pSkillLevel => mSchool.Total;
    public int mFlySkillLevel => mSchool.FlyLevel;
    public bool mChewToy => mMeals.IsChewing;
    public int mBottleFeedStage => mMeals.BottleStage;
    public bool mFeedingFromCup => mMeals.IsAtCup;
    public int mBreathActionStage => mMeals.BerryStage;
    public SceneObject? _BreathAttackBall => mBreath.Ball;
    public Transform? mBrushObj => mStrokes.Brush;
    public bool mPettingDown => mStrokes.LiesDown;
    public float mTOWTimer => mRopeGame.Times.Left;
    public string mSkinApplied => mCoat.Skin;
    public string? mDefaultColorMapMaterialName => mCoat.OwnMaterial;
    public Texture? mStampTexture => mCoat.Stamp;
    public Texture? mOriginalBumpMapTexture => mCoat.OwnBumps;
    public Texture? mOriginalTexture => mWardrobe.OwnTexture;
    public RaisedPetAccData?[]? mAccLoaders => mWardrobe.Loaders;
    public bool mDirtTextureLoaded => mDirt.IsLoaded;
    public Texture?[]? mDirtyTextures => mDirt.Layers;
    public Bitmap?[] mDirtyTexturesBMP => mDirt.Bitmaps;
    public Bitmap? mSkinTextureDirtyBMP => mDirt.Shown;
    public AvatarController? mAvatarController => mRider.Controller;
    public Transform? mAvatarFlyBone => mRider.FlyBone;
    public Transform? mAvatarRootBone => mRider.Root;
    public Transform? mWyrmlingRootBone => mRider.PetRoot;

    public bool pMountAnimationDownloaded { get; private set; }

    public bool pPetCareAnimationsLoaded { get; private set; }

    /// <summary>A handler hears each jump once, however often it was added.</summary>
    public static void AddJumpEvent(RaisedPet? inPet, PetJump inHandler)
    {
        if (inPet == null)
            return;
        inPet.OnPetJump -= inHandler;
        inPet.OnPetJump += inHandler;
    }

    // What it needs and learns.

    public void SetMeter(RaisedPetMeterInstance inMeter, float inValue) => mMeters.Set(inMeter, inValue);

    public void UpdateMeter(RaisedPetMeterInstance inMeter, float inDelta) => mMeters.Change(inMeter, inDelta);

    public void SyncMeterDisplay(RaisedPetMeterInstance inMeter) => mMeters.Show(inMeter);

    public void SyncMeterDisplay(RaisedPetMeterType inType) => mMeters.Show(inType);

    public static RaisedPetStage GetGrowthStage(int inAge) => PetSchool.StageOf(inAge);

    public static string GetTaskSkillName(PetActions inAction) => PetGrowth.GetTaskSkill(inAction)?.ToString() ?? "";

    // No bar shows the age, and nothing comes of a task.
    public void UpdateAgeMeter() { }

    public void CheckForTaskCompletion(PetActions inAction) { }

    // What it holds, eats and breathes out.

    public void ResetEatState() => mMeals.Reset();

    public virtual void AttachChewToy(Transform inToy) => mGrip.Take(inToy, PetToyType.CHEWTOY);

    public virtual void AttachEatBottle(Transform inBottle) => mGrip.Take(inBottle, PetToyType.FOODBOTTLE);

    public virtual void AttachEatCup(Transform inCup) => mGrip.Take(inCup, PetToyType.FOODCUP);

    public virtual void AttachEatBowl(Transform inBowl) => mGrip.Take(inBowl, PetToyType.FOODBOWL);

    public void AttachPickup(Transform inObject) => mGrip.Take(inObject, PetToyType.BALL);

    public void AttachTOW(Transform inRope) => mGrip.Take(inRope, PetToyType.TOW);

    public static void SetToyData(Transform inToy, PetToyData? inPlace) => PetGrip.Place(inToy, inPlace);

    public void DoDrop(Transform inObject) => PetGrip.LetFall(inObject);

    /// <summary>Called by its clips: what it drinks from shows.</summary>
    public void OnDrinkIdleAnimStarted() => ShowDrink(true);

    public void OnDrinkIdleAnimDone()
    {
        ShowDrink(false);
        OnDrinkIdleAnimationDone?.Invoke();
    }

    private void ShowDrink(bool on)
    {
        if (mActionObject != null)
            mActionObject.Owner.Active = on;
    }

    public void BreathAttack(bool inOn) => mBreath.Blow(inOn);

    public string GetBreathAttackAnimName() => mBreath.FindClip();

    public virtual PetActions GetBreathAttackAction() => PetActions.BREATHACTION;

    public virtual string GetBreathAttackSkill() => GetSkillInfo(PetSkills.BREATH);

    public int GetBreathAttackSkillLevel() => (int)GetSkillLevel(GetBreathAttackSkill());

    public virtual void SetBreathAttackBall(SceneObject? inBall, string inBoneName, Vector3 inOffset) =>
        mBreath.Hold(inBall, inBoneName, inOffset);

    public virtual void SetBreathAttackBall(SceneObject? inBall) => mBreath.Hold(inBall);

    public virtual void SetBreathAttackParticleColor(Color inColor) => mBreath.Tint(inColor);

    public string GetTargetAttackPrtName() => PetBreath.TargetEffect;

    // How it is stroked and bathed.

    public void DoTOW(Transform inRope) => mRopeGame.Pull(inRope);

    /// <summary>Empty for a place without one.</summary>
    public string GetPettingAnimName(string inPart) => mStrokes.FindClip(inPart);

    public bool DoBrushPetting(string inPart) => mStrokes.Enjoy(inPart);

    public virtual string[] GetBathBoneArray() => [.. BathBones];

    // How it looks, and what it wears.

    public void InitTextureFromData() => mCoat.Begin();

    /// <summary>Null for a pet without anything to colour.</summary>
    public Texture? GenerateTexture(RaisedPetColor[] inColors) => mCoat.Make(inColors);

    public void SetColorsFromMaterial() => mCoat.ShowOwnColors();

    /// <summary>Nothing brings its own skin back.</summary>
    public void UpdateMaterials(SceneObject? inObject)
    {
        var skin = inObject == null ? null : inObject.Get<PetSkin>();
        if (inObject == null || skin != null)
            mCoat.Wear(skin);
    }

    public void SetSkinData(PetSkin inSkin) => mCoat.PutOn(inSkin);

    public void ResetSkinData() => mCoat.TakeOff();

    public void OnTextureResLoadingEvent(Archive? inArchive)
    {
        if (inArchive == null)
            return;
        mDirt.Take(inArchive);
        SetCleaness(_Cleaness);
    }

    public void UpdateAccessories(bool inNoHat) => mWardrobe.LoadAgain(pData, inNoHat);

    public void AttachAccessory(
        SceneObject inObject,
        string inBoneName,
        Vector3 inPosition,
        Vector3 inScale,
        Quaternion inRotation
    ) => mWardrobe.Attach(inObject, inBoneName, inPosition, inScale, inRotation);

    public void ApplyAccessoryTexture(SceneObject inObject, Texture? inTexture) =>
        mCoat.ShowTexture(inObject, inTexture);

    /// <summary>The object has no effect.</summary>
    public void ApplyAccessoryBumpMapTexture(SceneObject? inObject, Texture? inTexture) => mCoat.ShowBumps(inTexture);

    public void ApplyAccessoryPattern(Texture? inTexture) => mCoat.ShowPattern(inTexture);

    public void ApplyStampTexture(Texture? inTexture) => mCoat.ShowStamp(inTexture);

    // How it is ridden.

    public void CacheMountBones() => mRider.FindBones();

    /// <summary>Fetches its clips for flights.</summary>
    public void LoadAvatarMountAnimation()
    {
        if (pMountAnimationDownloaded)
            return;
        if (
            pTypeInfo?._AnimationBundleData is { Length: > 0 } sets
            && _MountAnimationBundleType.Length > 0
            && pAnimator is { } animator
        )
            animator.LoadAnimatorController(_MountAnimationBundleType, sets, () => pMountAnimationDownloaded = true);
        else
            pMountAnimationDownloaded = true;
    }

    /// <summary>Fetches its clips for being cared for.</summary>
    public void LoadPetCareAnimation()
    {
        if (pPetCareAnimationsLoaded)
            return;
        if (pTypeInfo?._AnimationBundleData is { Length: > 0 } sets && pAnimator is { } animator)
            animator.LoadAnimatorController(_PetCareAnimationBundleType, sets, OnPetCareAnimationLoaded);
        else
            ZVDebug.LogError("Unable to load pet animation bundle");
    }

    private void OnPetCareAnimationLoaded()
    {
        pPetCareAnimationsLoaded = true;
        ZVDebug.Log("Successfully loaded pet animation bundle");
    }
}
