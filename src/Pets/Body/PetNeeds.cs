namespace DEZidaz.Pet;

/// <summary>Shows how the current pet feels where it is cared for. It gets up for that.</summary>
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
