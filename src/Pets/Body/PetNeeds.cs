namespace DEZidaz.Pet;

/// <summary>Connects the current pet to the needs display of this scene, and wakes it up.</summary>
public class PetNeeds : Component
{
    public UiPetMeter _Meter;

    protected override void Update()
    {
        if (RaisedPetManager.pCurPetInstance is not { mPetLoadDone: true } pet || pet.pUiPetMeter == _Meter)
            return;
        pet.SetMeterUI(_Meter);
        if (pet.pData is { pIsSleeping: true })
            pet.DoWakeUp();
        pet.SyncAllMeterDisplay();
    }
}
