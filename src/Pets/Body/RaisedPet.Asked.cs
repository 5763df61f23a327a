namespace DEZidaz.Pet;

/// <summary>What others ask of a pet. Mostly one of its classes knows the answer.</summary>
public partial class RaisedPet
{
    // What it needs.

    public float GetMeterValue(RaisedPetMeterType inType) => pMeters.Get(inType);

    public void SetMeter(RaisedPetMeterType inType, float inValue) => pMeters.Set(inType, inValue);

    public void UpdateMeter(RaisedPetMeterType inType, float inDelta) => pMeters.Change(inType, inDelta);

    public void SyncAllMeterDisplay() => pMeters.Show();

    public void SetMeterUI(UiPetMeter? inMeter) => pUiPetMeter = inMeter;

    /// <summary>False when it would cost more than the pet has.</summary>
    public bool IsActionAllowed(PetActions inAction) => pMeters.Allow(inAction);

    // How it sleeps.

    /// <summary>Tapped, it may want to go to bed, or to get up.</summary>
    public void OnActivate()
    {
        if (Get<ObjectClickable>() is not { } clickable || clickable._ActivateObject == null)
            RaisedPetManager.pInstance?.DoSleepPrompt(this, false);
    }

    public void DoSleep() => pData?.SetSleepMode(true, true);

    public void DoWakeUp()
    {
        if (pData is not { } data)
            return;
        // The clock may have been set back meanwhile: sleep never tires.
        var minutes = Math.Max((float)(ServerTime.pCurrentTime - data.pSleepTime).TotalMinutes, 0);
        UpdateActionMeters(PetActions.SLEEP, minutes, true);
        ZVDebug.Log($"Pet slept minutes : {minutes}");
        data.SetSleepMode(false, true);
        data.pSleepTime = default;
        if (pUiPetMeter is { } bars)
            bars.pVisible = true;
    }

    /// <summary>What it says when it may go to bed; null if its kind says nothing.</summary>
    public LocaleString? GetSleepMsg(out SoundClip? outVoice)
    {
        outVoice = null;
        return pTypeInfo?.GetSleepText(pIsEggling, out outVoice);
    }

    public LocaleString? GetWakeMsg(out SoundClip? outVoice)
    {
        outVoice = null;
        return pTypeInfo?.GetWakeText(pIsEggling, out outVoice);
    }

    // How old it is, and what it has learned.

    /// <summary>False for what is no age of its kind: then nothing changes.</summary>
    public virtual bool SetAge(int inAge, bool inSave, bool inResetSkills) =>
        pSchool.SetAge(inAge, inSave, inResetSkills);

    /// <summary>False for who is grown up.</summary>
    public bool GrowToNextAge() => pSchool.Grow();

    /// <summary>Whether it may grow now.</summary>
    public bool CheckForSkillCompleted() => pSchool.MayGrow();

    public LocaleString? GetGrowthMsg(out SoundClip? outVoice)
    {
        outVoice = pCurAgeData?._GrowVO.OrNull();
        return pCurAgeData?._GrowthText;
    }

    /// <summary>The name under which this age keeps a skill; empty if it doesn't learn it.</summary>
    public string GetSkillInfo(PetSkills inSkill) => pCurAgeData?.GetSkillName(inSkill) ?? "";

    public float GetSkillLevel(string inSkillName) => pData?.GetSkillLevel(inSkillName) ?? 0;

    /// <summary>The name of what an action teaches now; empty for nothing.</summary>
    public string GetSkillName(PetActions inAction) =>
        PetGrowth.GetSkill(inAction) is { } skill ? GetSkillInfo(skill) : "";

    public static int GetAgeIndex(RaisedPetStage inStage) => PetSchool.AgeOf(inStage);

    // What it is given. False if it refuses.

    public bool DoChewToy(Transform inToy) => pMeals.Chew(inToy);

    public bool DoEatBottle(Transform inBottle) => pMeals.DrinkBottle(inBottle);

    public bool DoEatBowl(Transform inBowl) => pMeals.EatBowl(inBowl);

    public bool DoEatCup(Transform inCup) => pMeals.DrinkCup(inCup);

    public bool DoEatBerry(Transform inBerry) => pMeals.EatBerry(inBerry);

    /// <summary>Doesn't want to eat. Nobody refuses the first snack of its life.</summary>
    public bool pIsSated =>
        HasMood(Character_Mood.full) && pData?.GetSkillData(GetSkillName(PetActions.EATBOWL)) != null;

    /// <summary>Turns its head away from an offer.</summary>
    internal void ShowRefusal() => pMeals.Refuse(null, false);

    /// <summary>Where it wants to have such a thing; null if it doesn't mind.</summary>
    internal PetToyData? FindToyPlace(PetToyType inType) => pGrip.FindPlace(inType);

    public void DoPickUp(Transform inObject)
    {
        AttachPickup(inObject);
        PetGrip.SetHeld(inObject, true);
    }

    /// <summary>Nothing ends the brushing.</summary>
    public void SetBrush(Transform? inBrush) => pStrokes.Brush = inBrush;

    public Transform? mTOWObj => pRopeGame.Rope;

    /// <summary>Seconds of pulling.</summary>
    public float mTOWPlayTime => pRopeGame.Times.Pulled;

    // How it looks.

    public Dictionary<string, SkinnedRenderer> mRendererMap => pCoat.Parts;

    /// <summary>The layer of mud that shows; -1 for a clean coat.</summary>
    public int mDirtyIdx => pDirt.Index;

    public void UpdateTexture(SceneObject inObject, Texture? inTexture) => pCoat.Show(inObject, inTexture);

    /// <summary>Colours every part that knows the three colours.</summary>
    public void SetColors(bool inSave, Color inPrimary, Color inSecondary, Color inTertiary)
    {
        Color[] colors = [inPrimary, inSecondary, inTertiary];
        pCoat.ShowColors(colors);
        if (!inSave || pData is not { } data)
            return;
        data.SetColors(colors);
        SaveData();
    }

    /// <summary>Shows its own colours again.</summary>
    public void UpdateShaders()
    {
        if (pData is not { } data)
            return;
        if (data.Colors is { Length: >= 3 })
            SetColors(false, data.GetColor(0), data.GetColor(1), data.GetColor(2));
        else
            pCoat.ShowOwnColors();
    }

    public void SetCleaness(float inCleaness)
    {
        if (pIsEggling)
            return;
        _Cleaness = Math.Clamp(inCleaness, 0, 1);
        if (pTypeInfo is { } type)
            pDirt.Show(_Cleaness, type);
    }

    public void RestoreScale() => SetScale(1);

    public void SetBirthScale() => SetScale(RaisedPetManager.pCurrentKind?._BirthScale ?? 1);

    public void SetPlayScale() => SetScale(pCurAgeData?._PlayScale ?? 1);

    public void SetBathScale() => SetScale(pCurAgeData?._BathScale ?? 1);

    private void SetScale(float scale) => transform.LocalScale = new Vector3(scale);

    // What it wears.

    /// <summary>Things, or the pictures of a texture and a bump map.</summary>
    public Dictionary<RaisedPetAccType, StageObject> mAccObjects => pWardrobe.Worn;

    public void ApplyAccessories(bool inNoHat) => pWardrobe.Load(pData, inNoHat);

    public void UpdateAccessories(RaisedPetData? inData, bool inNoHat) => pWardrobe.LoadAgain(inData, inNoHat);

    /// <summary>Told by the loader once all of it is there.</summary>
    public void OnAccReady(RaisedPetAccData inLoader) =>
        SetAccessory(RaisedPetData.GetAccessoryType(inLoader.mAccData.Type ?? ""), inLoader.mObj, inLoader.mTex);

    /// <summary>Without object and texture it takes that kind off.</summary>
    public virtual void SetAccessory(RaisedPetAccType inType, SceneObject? inObject, Texture? inTexture) =>
        pWardrobe.Set(inType, inObject, inTexture);

    /// <summary>Null for pictures.</summary>
    public virtual SceneObject? GetAccessoryObject(RaisedPetAccType inType) => pWardrobe.FindThing(inType);

    public Texture? GetAccessoryTexture(RaisedPetAccType inType) => pWardrobe.FindTexture(inType);

    public RaisedPetAccInfo? GetAccAttachInfo(RaisedPetAccType inType) =>
        Array.Find(GetAccessoryInfo(), info => info._Type == inType);

    public string GetAccAnimName(RaisedPetAccType inType) => GetAccAttachInfo(inType)?._AnimName ?? "";

    public RaisedPetAccInfo[] GetAccessoryInfo() => pTypeInfo?._AccTypeInfo ?? [];

    public bool HasAccessory(RaisedPetAccType inType) => pTypeInfo?.HasAccessory(inType) == true;

    public int FindAccCatID(RaisedPetAccType inType) =>
        pTypeInfo is { } type && pData is { } data ? type.FindAccCatID(data, inType) : 0;

    public string GetTextureType() => pTypeInfo is { } type && pData is { } data ? type.FindTextureTypeName(data) : "";

    // Who rides on it, and how it goes.

    public Transform? mSeatBone => pRider.Seat;

    public void Mount(SceneObject inAvatar, SceneObject? inMessageObject) => pRider.GetOn(inAvatar, inMessageObject);

    /// <summary>The rider goes on by itself.</summary>
    public override void OnFlyDismount(SceneObject inAvatar) => pRider.GetOff(inAvatar);

    public override void TriggerJumpEvent(bool inIsJump) => OnPetJump?.Invoke(inIsJump);

    public override string GetFlutterAnim() => pSchool.IsLearningToFly ? "Flutter01" : "Flutter02";

    public override string GetFlyAnim() => pSchool.IsLearningToFly ? "FlyBegin" : "Fly";

    public override bool IsSwimming() => _IdleAnimName == _AnimNameSwim;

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

    public RaisedPetTypeInfo? GetTypeInfo() => pTypeInfo;

    public string GetHeadBoneName() => _Bone_Head;

    public void SetClickActivateObject(SceneObject? inObject)
    {
        if (Get<ObjectClickable>() is not { } clickable)
            return;
        clickable._ActivateObject = inObject;
        clickable.Enabled = inObject != null;
    }
}
