namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>Public members without an outside caller at present.</summary>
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

    public RaisedPetMeterInstance[] mMeterInstances => pMeters.All;
    public float mUpdateTimer => pMeters.SinceStep;
    public float mMeterAutoSaveTimer => pMeters.SinceSave;
    public bool mIsMeterDirty => pMeters.AreUnsaved;
    public float mSkillLevel => pSchool.Total;
    public float pSkillLevel => pSchool.Total;
    public int mFlySkillLevel => pSchool.FlyLevel;
    public bool mChewToy => pMeals.IsChewing;
    public int mBottleFeedStage => pMeals.BottleStage;
    public bool mFeedingFromCup => pMeals.IsAtCup;
    public int mBreathActionStage => pMeals.BerryStage;
    public SceneObject? _BreathAttackBall => pBreath.Ball;
    public Transform? mBrushObj => pStrokes.Brush;
    public bool mPettingDown => pStrokes.LiesDown;
    public float mTOWTimer => pRopeGame.Times.Left;
    public string mSkinApplied => pCoat.Skin;
    public string? mDefaultColorMapMaterialName => pCoat.OwnMaterial;
    public Texture? mStampTexture => pCoat.Stamp;
    public Texture? mOriginalBumpMapTexture => pCoat.OwnBumps;
    public Texture? mOriginalTexture => pWardrobe.OwnTexture;
    public RaisedPetAccData?[]? mAccLoaders => pWardrobe.Loaders;
    public bool mDirtTextureLoaded => pDirt.IsLoaded;
    public Texture?[]? mDirtyTextures => pDirt.Layers;
    public Bitmap?[] mDirtyTexturesBMP => pDirt.Bitmaps;
    public Bitmap? mSkinTextureDirtyBMP => pDirt.Shown;
    public AvatarController? mAvatarController => pRider.Controller;
    public Transform? mAvatarFlyBone => pRider.FlyBone;
    public Transform? mAvatarRootBone => pRider.Root;
    public Transform? mWyrmlingRootBone => pRider.PetRoot;

    public bool pMountAnimationDownloaded { get; private set; }

    public bool pPetCareAnimationsLoaded { get; private set; }

    /// <summary>Adds a handler for jumps, at most once.</summary>
    public static void AddJumpEvent(RaisedPet? inPet, PetJump inHandler)
    {
        if (inPet == null)
            return;
        inPet.OnPetJump -= inHandler;
        inPet.OnPetJump += inHandler;
    }

    // Needs and skills.

    public void SetMeter(RaisedPetMeterInstance inMeter, float inValue) => pMeters.Set(inMeter, inValue);

    public void UpdateMeter(RaisedPetMeterInstance inMeter, float inDelta) => pMeters.Change(inMeter, inDelta);

    public void SyncMeterDisplay(RaisedPetMeterInstance inMeter) => pMeters.Show(inMeter);

    public void SyncMeterDisplay(RaisedPetMeterType inType) => pMeters.Show(inType);

    public static RaisedPetStage GetGrowthStage(int inAge) => PetSchool.StageOf(inAge);

    public static string GetTaskSkillName(PetActions inAction) => PetGrowth.GetTaskSkill(inAction)?.ToString() ?? "";

    // No effect: there is no age bar, and tasks have no result.
    public void UpdateAgeMeter() { }

    public void CheckForTaskCompletion(PetActions inAction) { }

    // Items, food and breath.

    public void ResetEatState() => pMeals.Reset();

    public virtual void AttachChewToy(Transform inToy) => pGrip.Take(inToy, PetToyType.CHEWTOY);

    public virtual void AttachEatBottle(Transform inBottle) => pGrip.Take(inBottle, PetToyType.FOODBOTTLE);

    public virtual void AttachEatCup(Transform inCup) => pGrip.Take(inCup, PetToyType.FOODCUP);

    public virtual void AttachEatBowl(Transform inBowl) => pGrip.Take(inBowl, PetToyType.FOODBOWL);

    public void AttachPickup(Transform inObject) => pGrip.Take(inObject, PetToyType.BALL);

    public void AttachTOW(Transform inRope) => pGrip.Take(inRope, PetToyType.TOW);

    public static void SetToyData(Transform inToy, PetToyData? inPlace) => PetGrip.Place(inToy, inPlace);

    public void DoDrop(Transform inObject) => PetGrip.LetFall(inObject);

    /// <summary>Called by animation events: shows the item that the pet drinks from.</summary>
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

    public void BreathAttack(bool inOn) => pBreath.Blow(inOn);

    public string GetBreathAttackAnimName() => pBreath.FindClip();

    public virtual PetActions GetBreathAttackAction() => PetActions.BREATHACTION;

    public virtual string GetBreathAttackSkill() => GetSkillInfo(PetSkills.BREATH);

    public int GetBreathAttackSkillLevel() => (int)GetSkillLevel(GetBreathAttackSkill());

    public virtual void SetBreathAttackBall(SceneObject? inBall, string inBoneName, Vector3 inOffset) =>
        pBreath.Hold(inBall, inBoneName, inOffset);

    public virtual void SetBreathAttackBall(SceneObject? inBall) => pBreath.Hold(inBall);

    public virtual void SetBreathAttackParticleColor(Color inColor) => pBreath.Tint(inColor);

    public string GetTargetAttackPrtName() => PetBreath.TargetEffect;

    // Petting and bathing.

    public void DoTOW(Transform inRope) => pRopeGame.Pull(inRope);

    /// <summary>Empty for a part without an animation.</summary>
    public string GetPettingAnimName(string inPart) => pStrokes.FindClip(inPart);

    public bool DoBrushPetting(string inPart) => pStrokes.Enjoy(inPart);

    public virtual string[] GetBathBoneArray() => [.. BathBones];

    // Appearance and accessories.

    public void InitTextureFromData() => pCoat.Begin();

    /// <summary>Null if the pet has nothing to color.</summary>
    public Texture? GenerateTexture(RaisedPetColor[] inColors) => pCoat.Make(inColors);

    public void SetColorsFromMaterial() => pCoat.ShowOwnColors();

    /// <summary>Applies a skin; null restores the pet's own coat.</summary>
    public void UpdateMaterials(SceneObject? inObject)
    {
        var skin = inObject == null ? null : inObject.Get<PetSkin>();
        if (inObject == null || skin != null)
            pCoat.Wear(skin);
    }

    public void SetSkinData(PetSkin inSkin) => pCoat.PutOn(inSkin);

    public void ResetSkinData() => pCoat.TakeOff();

    public void OnTextureResLoadingEvent(Archive? inArchive)
    {
        if (inArchive == null)
            return;
        pDirt.Take(inArchive);
        SetCleaness(_Cleaness);
    }

    public void UpdateAccessories(bool inNoHat) => pWardrobe.LoadAgain(pData, inNoHat);

    public void AttachAccessory(
        SceneObject inObject,
        string inBoneName,
        Vector3 inPosition,
        Vector3 inScale,
        Quaternion inRotation
    ) => pWardrobe.Attach(inObject, inBoneName, inPosition, inScale, inRotation);

    public void ApplyAccessoryTexture(SceneObject inObject, Texture? inTexture) =>
        pCoat.ShowTexture(inObject, inTexture);

    /// <summary>inObject has no effect.</summary>
    public void ApplyAccessoryBumpMapTexture(SceneObject? inObject, Texture? inTexture) => pCoat.ShowBumps(inTexture);

    public void ApplyAccessoryPattern(Texture? inTexture) => pCoat.ShowPattern(inTexture);

    public void ApplyStampTexture(Texture? inTexture) => pCoat.ShowStamp(inTexture);

    // Riding.

    public void CacheMountBones() => pRider.FindBones();

    /// <summary>Loads the flying animations.</summary>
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

    /// <summary>Loads the care animations.</summary>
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
