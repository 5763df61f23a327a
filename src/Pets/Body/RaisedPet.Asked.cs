namespace DEZidaz.Pet;

/// <summary>Public interface of a raised pet, mostly forwarded to the class for each aspect.</summary>
public partial class RaisedPet
{
    // Needs.

    public float GetMeterValue(RaisedPetMeterType inType) => pMeters.Get(inType);

    public void SetMeter(RaisedPetMeterType inType, float inValue) => pMeters.Set(inType, inValue);

    public void UpdateMeter(RaisedPetMeterType inType, float inDelta) => pMeters.Change(inType, inDelta);

    public void SyncAllMeterDisplay() => pMeters.Show();

    public void SetMeterUI(UiPetMeter? inMeter) => pUiPetMeter = inMeter;

    /// <summary>Returns false if the action would cost more than the pet has.</summary>
    public bool IsActionAllowed(PetActions inAction) => pMeters.Allow(inAction);

    // Sleep.

    /// <summary>Called when the pet is tapped: asks whether it should go to bed, or get up.</summary>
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
        // If the clock was set back in the meantime, sleep must not cost energy.
        var minutes = Math.Max((float)(ServerTime.pCurrentTime - data.pSleepTime).TotalMinutes, 0);
        UpdateActionMeters(PetActions.SLEEP, minutes, true);
        ZVDebug.Log($"Pet slept minutes : {minutes}");
        data.SetSleepMode(false, true);
        data.pSleepTime = default;
        if (pUiPetMeter is { } bars)
            bars.pVisible = true;
    }

    /// <summary>Text and voice-over that ask about bedtime; null if the pet's kind has none.</summary>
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

    // Age and skills.

    /// <summary>Returns false and does nothing if the pet's kind has no such age.</summary>
    public virtual bool SetAge(int inAge, bool inSave, bool inResetSkills) =>
        pSchool.SetAge(inAge, inSave, inResetSkills);

    /// <summary>Returns false for adults.</summary>
    public bool GrowToNextAge() => pSchool.Grow();

    /// <summary>True if the pet has learned enough to grow.</summary>
    public bool CheckForSkillCompleted() => pSchool.MayGrow();

    public LocaleString? GetGrowthMsg(out SoundClip? outVoice)
    {
        outVoice = pCurAgeData?._GrowVO.OrNull();
        return pCurAgeData?._GrowthText;
    }

    /// <summary>Name under which this age stores a skill; empty if it doesn't learn it.</summary>
    public string GetSkillInfo(PetSkills inSkill) => pCurAgeData?.GetSkillName(inSkill) ?? "";

    public float GetSkillLevel(string inSkillName) => pData?.GetSkillLevel(inSkillName) ?? 0;

    /// <summary>Name of the skill that an action trains at this age; empty for none.</summary>
    public string GetSkillName(PetActions inAction) =>
        PetGrowth.GetSkill(inAction) is { } skill ? GetSkillInfo(skill) : "";

    public static int GetAgeIndex(RaisedPetStage inStage) => PetSchool.AgeOf(inStage);

    // Food and toys. Each returns false if the pet refuses.

    public bool DoChewToy(Transform inToy) => pMeals.Chew(inToy);

    public bool DoEatBottle(Transform inBottle) => pMeals.DrinkBottle(inBottle);

    public bool DoEatBowl(Transform inBowl) => pMeals.EatBowl(inBowl);

    public bool DoEatCup(Transform inCup) => pMeals.DrinkCup(inCup);

    public bool DoEatBerry(Transform inBerry) => pMeals.EatBerry(inBerry);

    /// <summary>True if the pet is full. Even then it accepts the very first meal of its life.</summary>
    public bool pIsSated =>
        HasMood(Character_Mood.full) && pData?.GetSkillData(GetSkillName(PetActions.EATBOWL)) != null;

    /// <summary>Plays the refusal animation.</summary>
    internal void ShowRefusal() => pMeals.Refuse(null, false);

    /// <summary>Attachment point for this type of item; null for none.</summary>
    internal PetToyData? FindToyPlace(PetToyType inType) => pGrip.FindPlace(inType);

    public void DoPickUp(Transform inObject)
    {
        AttachPickup(inObject);
        PetGrip.SetHeld(inObject, true);
    }

    /// <summary>Sets the brush in use; null ends the brushing.</summary>
    public void SetBrush(Transform? inBrush) => pStrokes.Brush = inBrush;

    public Transform? mTOWObj => pRopeGame.Rope;

    /// <summary>Seconds of pulling.</summary>
    public float mTOWPlayTime => pRopeGame.Times.Pulled;

    // Appearance.

    public Dictionary<string, SkinnedRenderer> mRendererMap => pCoat.Parts;

    /// <summary>Index of the dirt layer; -1 for a clean coat.</summary>
    public int mDirtyIdx => pDirt.Index;

    public void UpdateTexture(SceneObject inObject, Texture? inTexture) => pCoat.Show(inObject, inTexture);

    /// <summary>Applies the three coat colors to every renderer that supports them.</summary>
    public void SetColors(bool inSave, Color inPrimary, Color inSecondary, Color inTertiary)
    {
        Color[] colors = [inPrimary, inSecondary, inTertiary];
        pCoat.ShowColors(colors);
        if (!inSave || pData is not { } data)
            return;
        data.SetColors(colors);
        SaveData();
    }

    /// <summary>Applies the colors of the record, or else those of the model.</summary>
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

    // Accessories.

    /// <summary>Accessory objects, or the textures of a coat and a normal map.</summary>
    public Dictionary<RaisedPetAccType, StageObject> mAccObjects => pWardrobe.Worn;

    public void ApplyAccessories(bool inNoHat) => pWardrobe.Load(pData, inNoHat);

    public void UpdateAccessories(RaisedPetData? inData, bool inNoHat) => pWardrobe.LoadAgain(inData, inNoHat);

    /// <summary>Called by the loader when an accessory is complete.</summary>
    public void OnAccReady(RaisedPetAccData inLoader) =>
        SetAccessory(RaisedPetData.GetAccessoryType(inLoader.mAccData.Type ?? ""), inLoader.mObj, inLoader.mTex);

    /// <summary>Puts an accessory on; without object and texture it removes that type.</summary>
    public virtual void SetAccessory(RaisedPetAccType inType, SceneObject? inObject, Texture? inTexture) =>
        pWardrobe.Set(inType, inObject, inTexture);

    /// <summary>Returns null for textures.</summary>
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

    // Riding and movement.

    public Transform? mSeatBone => pRider.Seat;

    public void Mount(SceneObject inAvatar, SceneObject? inMessageObject) => pRider.GetOn(inAvatar, inMessageObject);

    /// <summary>Dismounts; the avatar moves on by itself.</summary>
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
