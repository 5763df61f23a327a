namespace DEZidaz.Pet;

/// <summary>
/// A pet's needs, from 0 to 1. They decrease over time, change with actions, and are stored in the pet's record.
/// </summary>
internal sealed class PetMeters(RaisedPet pet)
{
    public RaisedPetMeterInstance[] All { get; private set; } = [];

    /// <summary>Seconds since the last decrease.</summary>
    public float SinceStep { get; private set; }

    /// <summary>Seconds since the last timed autosave.</summary>
    public float SinceSave { get; private set; }

    /// <summary>True if the needs have decreased since the last save.</summary>
    public bool AreUnsaved { get; private set; }

    /// <summary>Creates a meter for each need of the pet's kind.</summary>
    public void Build(RaisedPetTypeInfo type, RaisedPetData data, bool isEgg)
    {
        All = [.. type.GetMeters(isEgg).Select(Make)];
        Show();
        pet.ApplyMeter();

        RaisedPetMeterInstance Make(RaisedPetMeterInfo info)
        {
            var name = info._Type.ToString();
            return new()
            {
                mMeterTypeInfo = info,
                mMeterValData = data.FindStateData(name) ?? data.SetStateData(name, 1),
            };
        }
    }

    /// <summary>Returns 1 for a need that this kind doesn't have.</summary>
    public float Get(RaisedPetMeterType type) =>
        Array.Find(All, meter => meter.mMeterTypeInfo._Type == type)?.mMeterValData.Value ?? 1;

    public void Set(RaisedPetMeterInstance meter, float value)
    {
        meter.mMeterValData.Value = Math.Clamp(value, 0, 1);
        Show(meter);
        pet.ApplyMeter();
    }

    public void Change(RaisedPetMeterInstance meter, float delta)
    {
        if (delta != 0)
            Set(meter, meter.mMeterValData.Value + delta);
    }

    public void Set(RaisedPetMeterType type, float value)
    {
        foreach (var meter in All)
            if (meter.mMeterTypeInfo._Type == type)
                Set(meter, value);
    }

    public void Change(RaisedPetMeterType type, float delta)
    {
        foreach (var meter in All)
            if (meter.mMeterTypeInfo._Type == type)
                Change(meter, delta);
    }

    /// <summary>Updates the progress bar of the need, if there is one.</summary>
    public void Show(RaisedPetMeterInstance meter)
    {
        if (pet.pUiPetMeter is { } bars && meter.mMeterTypeInfo._MeterIdx >= 0)
            bars.SetMeter(meter.mMeterTypeInfo._MeterIdx, meter.mMeterValData.Value);
    }

    public void Show(RaisedPetMeterType type)
    {
        foreach (var meter in All)
            if (meter.mMeterTypeInfo._Type == type)
                Show(meter);
    }

    public void Show()
    {
        foreach (var meter in All)
            Show(meter);
    }

    /// <summary>Returns false if the action would cost more than the pet has.</summary>
    public bool Allow(PetActions action) =>
        !Array.Exists(pet._ActionMeterData, effect =>
            effect._Action == action && effect._Delta < 0 && Get(effect._MeterType) < -effect._Delta
        );

    /// <summary>Applies the effects of a finished action, scaled by the share that was completed.</summary>
    public void Take(PetActions action, float share)
    {
        foreach (var effect in pet._ActionMeterData)
            if (effect._Action == action)
                Change(effect._MeterType, effect._Delta * share);
    }

    /// <summary>Called every tick; decreases the needs at intervals and saves them.</summary>
    public void Sink(float delta, float frequency)
    {
        SinceStep += delta;
        if (SinceStep >= frequency)
        {
            foreach (var meter in All)
                Change(meter, -SinceStep * meter.mMeterTypeInfo._DecreaseRate);
            AreUnsaved = true;
            SinceStep = 0;
        }
        if (pet._UseMeterAutoSaving)
        {
            SinceSave += delta;
            if (SinceSave < pet._MeterAutoSaveFrequency)
                return;
            SinceSave = 0;
        }
        if (!AreUnsaved)
            return;
        AreUnsaved = false;
        pet.SaveData();
    }
}
