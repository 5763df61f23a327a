namespace DEZidaz.Pet;

/// <summary>
/// Its needs, from 0 to 1, sink with time; what is done with it changes them, and sleep is good for them. By being cared for it learns, and
/// grows.
/// </summary>
public partial class RaisedPet
{
    private const int Adult = 3;
    private const float AdultSkill = 3;

    /// <summary>What each action changes; its kind's own unless the template says otherwise.</summary>
    public PetMeterActionData[] _ActionMeterData;
    public bool _UseMeterAutoSaving;

    /// <summary>Seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    [NotInScene]
    public RaisedPetMeterInstance[] mMeterInstances = [];

    [NotInScene]
    public float mUpdateTimer;

    [NotInScene]
    public float mMeterAutoSaveTimer;

    [NotInScene]
    public bool mIsMeterDirty;

    /// <summary>What it had learned in all at the last look.</summary>
    [NotInScene]
    public float mSkillLevel;

    /// <summary>Nothing sinks while it is cared for, or while nobody looks.</summary>
    [NotInScene]
    public bool pMeterPaused { get; set; }

    /// <summary>Bars that show the needs.</summary>
    [Living]
    public UiPetMeter? pUiPetMeter
    {
        get => field.OrNull();
        set;
    }

    /// <summary>0 baby, 1 child, 2 teen, 3 adult; -1 before it has hatched.</summary>
    [NotInScene]
    public override int pAge { get; set; }

    [NotInScene]
    public PetAgeData? pCurAgeData { get; set; }

    public void SetMeterUI(UiPetMeter? inMeter) => pUiPetMeter = inMeter;

    /// <summary>1 for what it doesn't need.</summary>
    public float GetMeterValue(RaisedPetMeterType inType) =>
        Array.Find(mMeterInstances, meter => meter.mMeterTypeInfo._Type == inType)?.mMeterValData.Value ?? 1;

    public void SetMeter(RaisedPetMeterType inType, float inValue)
    {
        foreach (var meter in mMeterInstances)
            if (meter.mMeterTypeInfo._Type == inType)
                SetMeter(meter, inValue);
    }

    public void SetMeter(RaisedPetMeterInstance inMeter, float inValue)
    {
        inMeter.mMeterValData.Value = Math.Clamp(inValue, 0, 1);
        SyncMeterDisplay(inMeter);
        ApplyMeter();
    }

    public void UpdateMeter(RaisedPetMeterType inType, float inDelta)
    {
        foreach (var meter in mMeterInstances)
            if (meter.mMeterTypeInfo._Type == inType)
                UpdateMeter(meter, inDelta);
    }

    public void UpdateMeter(RaisedPetMeterInstance inMeter, float inDelta)
    {
        if (inDelta != 0)
            SetMeter(inMeter, inMeter.mMeterValData.Value + inDelta);
    }

    public void SyncMeterDisplay(RaisedPetMeterInstance inMeter)
    {
        if (pUiPetMeter is { } bars && inMeter.mMeterTypeInfo._MeterIdx >= 0)
            bars.SetMeter(inMeter.mMeterTypeInfo._MeterIdx, inMeter.mMeterValData.Value);
    }

    public void SyncAllMeterDisplay()
    {
        foreach (var meter in mMeterInstances)
            SyncMeterDisplay(meter);
    }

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

    /// <summary>False when it would cost more than the pet has.</summary>
    public bool IsActionAllowed(PetActions inAction) =>
        !Array.Exists(_ActionMeterData, effect =>
            effect._Action == inAction && effect._Delta < 0 && GetMeterValue(effect._MeterType) < -effect._Delta
        );

    /// <summary>What a finished action changes; the share says how much of it was done, or how many minutes it slept.</summary>
    public void UpdateActionMeters(PetActions inAction, float inPercentage, bool inUpdateSkill)
    {
        if (inUpdateSkill)
            Practise(GetSkillName(inAction));
        foreach (var effect in _ActionMeterData)
            if (effect._Action == inAction)
                UpdateMeter(effect._MeterType, effect._Delta * inPercentage);
        SaveData();
    }

    public void DoSleep() => pData?.SetSleepMode(true, true);

    public void DoWakeUp()
    {
        if (pData is not { } data)
            return;
        var minutes = (float)(ServerTime.pCurrentTime - data.pSleepTime).TotalMinutes;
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

    /// <summary>False for what is no age of its kind: then nothing changes.</summary>
    public virtual bool SetAge(int inAge, bool inSave, bool inResetSkills)
    {
        if (inAge < 0 || pTypeInfo is not { } type || inAge >= type._AgeData.Length)
            return false;
        var age = type._AgeData[inAge];
        pAge = inAge;
        pCurAgeData = age;
        foreach (var bone in age._BoneInfo)
            SetBoneScale0(bone._BoneName, bone._Scale);
        _WalkSpeed = age._WalkSpeed;
        _RunSpeed = age._RunSpeed;
        if (inResetSkills)
            ForgetSkills(age);
        if (inAge == Adult)
            LearnToFly();
        if (pClickCollider is { } sphere)
            sphere.Radius = age._ClickRadius;
        pData?.SetState(GetGrowthStage(inAge), inSave);
        if (inSave)
            RaisedPetManager.pInstance?.TakePicture(Owner);
        return true;
    }

    /// <summary>False for who is grown up.</summary>
    public bool GrowToNextAge()
    {
        if (pAge == Adult)
        {
            ZVDebug.LogError("Pet growing :: Adult already reatched");
            return false;
        }
        var next = pAge is >= 0 and < Adult ? pAge + 1 : 0;
        ZVDebug.Log($"Pet growing to {next}");
        SetAge(next, false, true);
        return true;
    }

    /// <summary>Whether it may grow now.</summary>
    public bool CheckForSkillCompleted()
    {
        if (pCurAgeData is not { } age || pTypeInfo == null || pData is not { } data)
            return false;
        ZVDebug.Log($"Check pet skills, needed = {age._MinTotalSkillLevelToNextAge}");
        var hours = Math.Max(0, (ServerTime.pCurrentTime - data.pLastGrowthTime).TotalHours);
        return pAge != Adult
            && PetGrowth.IsDue(
                age,
                required => GetSkillLevel(GetSkillInfo(required._Skill.SkillInfo)),
                hours,
                out mSkillLevel
            );
    }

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

    public static int GetAgeIndex(RaisedPetStage inStage) =>
        inStage is >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT ? inStage - RaisedPetStage.BABY : -1;

    public static RaisedPetStage GetGrowthStage(int inAge) =>
        inAge is >= 0 and <= Adult ? RaisedPetStage.BABY + inAge : RaisedPetStage.NONE;

    private void BuildMeters(RaisedPetTypeInfo type)
    {
        if (_ActionMeterData.Length == 0)
            _ActionMeterData = type.GetActionMeters(pIsEggling);
        if (pData is not { } data)
            return;
        mMeterInstances = [.. type.GetMeters(pIsEggling).Select(MakeMeter)];
        SyncAllMeterDisplay();
        ApplyMeter();

        RaisedPetMeterInstance MakeMeter(RaisedPetMeterInfo info)
        {
            var name = info._Type.ToString();
            return new()
            {
                mMeterTypeInfo = info,
                mMeterValData = data.FindStateData(name) ?? data.SetStateData(name, 1),
            };
        }
    }

    private void UpdateMeters()
    {
        if (pMeterPaused)
            return;
        mUpdateTimer += Clock.Delta;
        if (mUpdateTimer >= pTypeInfo!._UpdateFrequency)
        {
            foreach (var meter in mMeterInstances)
                UpdateMeter(meter, -mUpdateTimer * meter.mMeterTypeInfo._DecreaseRate);
            mIsMeterDirty = true;
            mUpdateTimer = 0;
        }
        if (_UseMeterAutoSaving)
        {
            mMeterAutoSaveTimer += Clock.Delta;
            if (mMeterAutoSaveTimer < _MeterAutoSaveFrequency)
                return;
            mMeterAutoSaveTimer = 0;
        }
        if (!mIsMeterDirty)
            return;
        mIsMeterDirty = false;
        SaveData();
    }

    /// <summary>A pet that was in bed when the program ended has slept since then.</summary>
    private void CountTheNight()
    {
        if (pData is { pIsSleeping: false, pNoSave: false } data && data.pSleepTime != default)
            DoWakeUp();
    }

    private void Practise(string skill)
    {
        if (skill.Length == 0)
            return;
        var known = pData?.GetSkillData(skill);
        if (PetGrowth.Practise(known, ServerTime.pCurrentTime) is { } level)
            pData?.UpdateSkillData(skill, level, false);
        else
            ZVDebug.Log($"{skill} already updated today :{known!.UpdateDate}");
    }

    private void ForgetSkills(PetAgeData age)
    {
        foreach (var required in age._SkillsRequired)
        {
            pData?.UpdateSkillData(GetSkillInfo(required._Skill.SkillInfo), 0, false);
            ZVDebug.Log($"Age Change Skill reset {required._Skill.SkillInfo}");
        }
    }

    private void LearnToFly()
    {
        foreach (var skill in new[] { PetSkills.BREATH, PetSkills.FLY })
            if (GetSkillInfo(skill) is { Length: > 0 } name)
                pData?.UpdateSkillData(name, AdultSkill, false);
        _CanFly = true;
        mFlySkillLevel = (int)AdultSkill;
    }
}
