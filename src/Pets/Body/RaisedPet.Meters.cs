/*
 * Keeps the pet's needs between 0 and 1, lets them sink with time and turns them into moods, mud
 * and bars. BuildMeters has to run first: it ties each need of the kind to its stored value.
 * Changes made through SetMeter or UpdateMeter are limited, shown on the bars and passed to
 * ApplyMeter. UpdateMeters lets time work and saves at intervals, while UpdateActionMeters applies
 * what a finished action does and saves at once.
 */
namespace DEZidaz.Pet;

/// <summary>Its needs, from 0 to 1: they sink with time, and what is done with it changes them.</summary>
public partial class RaisedPet
{
    /// <summary>What each action changes; its kind's own unless the template says otherwise.</summary>
    public PetMeterActionData[] _ActionMeterData;
    public bool _UseMeterAutoSaving;

    /// <summary>Seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>
    /// Empty until BuildMeters has run; until then every need reads as 1.
    /// </summary>
    [NotInScene]
    public RaisedPetMeterInstance[] mMeterInstances = [];

    /// <summary>
    /// Seconds since the needs last sank; stands still during a pause.
    /// </summary>
    [NotInScene]
    public float mUpdateTimer;

    [NotInScene]
    public float mMeterAutoSaveTimer;

    /// <summary>
    /// Needs have sunk since UpdateMeters last saved.
    /// </summary>
    [NotInScene]
    public bool mIsMeterDirty;

    /// <summary>Nothing sinks while it is cared for, or while nobody looks.</summary>
    [NotInScene]
    public bool pMeterPaused { get; set; }

    /// <summary>Bars that show the needs.</summary>
    [Living]
    public UiPetMeter? pUiPetMeter
    {
        // Bars that have been destroyed count as none.
        get => field.OrNull();
        set;
    }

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
        // The one place where a changed value is limited: .9 with .3 added ends at 1, and .1 with
        // .3 taken away at 0.
        inMeter.mMeterValData.Value = Math.Clamp(inValue, 0, 1);
        SyncMeterDisplay(inMeter);
        ApplyMeter();
    }

    public void UpdateMeter(RaisedPetMeterType inType, float inDelta)
    {
        if (inDelta == 0)
            return;
        foreach (var meter in mMeterInstances)
            if (meter.mMeterTypeInfo._Type == inType)
                UpdateMeter(meter, inDelta);
    }

    public void UpdateMeter(RaisedPetMeterInstance inMeter, float inDelta)
    {
        // A change of 0 is skipped, which spares the bars and the mood a needless update.
        if (inDelta != 0)
            SetMeter(inMeter, inMeter.mMeterValData.Value + inDelta);
    }

    public void SyncMeterDisplay(RaisedPetMeterType inType)
    {
        foreach (var meter in mMeterInstances)
            if (meter.mMeterTypeInfo._Type == inType)
                SyncMeterDisplay(meter);
    }

    public void SyncMeterDisplay(RaisedPetMeterInstance inMeter)
    {
        // A need with an index below 0 has no bar; it still sinks and counts.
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
        // A kind without this need reads as 1 and so stays clean.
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
        // Counts practice only on request; CountSkill itself limits it to once a day.
        if (inUpdateSkill)
            CountSkill(GetSkillName(inAction));
        // One action can change several needs. Done by half, an effect of -.2 takes .1.
        foreach (var effect in _ActionMeterData)
            if (effect._Action == inAction)
                UpdateMeter(effect._MeterType, effect._Delta * inPercentage);
        SaveData();
    }

    private void BuildMeters(RaisedPetTypeInfo inType)
    {
        // An egg has its own table of effects, as it has its own needs below.
        if (_ActionMeterData.Length == 0)
            _ActionMeterData = pIsEggling ? inType._EgglingActionMeterData : inType._ActionMeterData;
        if (pData is not { } data)
            return;
        mMeterInstances = [.. (pIsEggling ? inType._EgglingMeters : inType._Meters).Select(MakeMeter)];
        SyncAllMeterDisplay();
        ApplyMeter();

        RaisedPetMeterInstance MakeMeter(RaisedPetMeterInfo info)
        {
            // Values are stored under the name of the enum member, so renaming a member would lose
            // them. A need without a stored value starts full, at 1.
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
            // Takes the whole time gathered, not the set interval, so that slow frames lose
            // nothing: 10.5 seconds at a rate of .001 take .0105.
            foreach (var meter in mMeterInstances)
                UpdateMeter(meter, -mUpdateTimer * meter.mMeterTypeInfo._DecreaseRate);
            mIsMeterDirty = true;
            mUpdateTimer = 0;
        }
        if (_UseMeterAutoSaving)
        {
            mMeterAutoSaveTimer += Clock.Delta;
            // Not yet time to save; mIsMeterDirty stays set, so the change is saved later. Without
            // auto saving this block is skipped, and needs are saved in the frame in which they
            // sink.
            if (mMeterAutoSaveTimer < _MeterAutoSaveFrequency)
                return;
            mMeterAutoSaveTimer = 0;
        }
        if (!mIsMeterDirty)
            return;
        mIsMeterDirty = false;
        SaveData();
    }

    /// <summary>Each skill grows once a day.</summary>
    private void CountSkill(string skill)
    {
        // The action trains no skill.
        if (skill.Length == 0)
            return;
        // The level after the first practice.
        var level = 1f;
        var known = pData?.GetSkillData(skill);
        if (known != null)
        {
            // A stored 0 doesn't count as practice, so it can grow on the same day. Any other
            // value waits for a later day by the server's time: 3 becomes 4 tomorrow, however
            // often it is practised today.
            if (known.Value != 0 && !PetGrowth.IsLaterDay(ServerTime.pCurrentTime, known.UpdateDate))
            {
                ZVDebug.Log($"{skill} already updated today :{known.UpdateDate}");
                return;
            }
            level = known.Value + 1;
        }
        pData?.UpdateSkillData(skill, level, false);
    }
}
