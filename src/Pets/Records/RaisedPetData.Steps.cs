namespace DEZidaz.Pet;

/// <summary>An egg is kept warm, opens, and the pet comes along or is set free.</summary>
public partial class RaisedPetData
{
    /// <param name="hatchDuration">Minutes.</param>
    public void StartHatching(float hatchDuration, int incubatorID)
    {
        pIncubatorID = incubatorID;
        pHatchEndTime = ServerTime.pCurrentTime.AddMinutes(hatchDuration);
        SetState(RaisedPetStage.HATCHING);
        ZVDebug.Log("Egg hatching started :" + PetTexts.Write(PetTypeID));
        SaveDataReal();
    }

    /// <summary>Turns the egg into a baby. The caller shows and saves it.</summary>
    public void HatchPet(string resName, Color[]? colorMap, Gender gender)
    {
        ZVDebug.Log("Pet Hatched");
        Geometry = resName;
        Texture = "";
        Gender = gender;
        pHatchEndTime = pLastGrowthTime = ServerTime.pCurrentTime;
        SetState(RaisedPetStage.BABY);
        SetColors(colorMap);
        Skills = null;
        States = null;
        pTexture = null;
        pTextureBMP = null;
    }

    public void ReleasePet(RaisedPetReleaseEventHandler? callback)
    {
        if (mReleaseCallback != null)
        {
            Log.Error("Calling Releasing Pet twice");
            return;
        }
        // The place is taken also if nobody wants to hear.
        mReleaseCallback = callback ?? (_ => { });
        PetService.SetRaisedPetInactive(RaisedPetID, Listen(), this);
    }

    /// <param name="inUserData">The pet itself, if it is known.</param>
    public static void SetSelectedPet(
        int petID,
        bool unselectOtherPets,
        RaisedPetSelectEventHandler? callback,
        object? inUserData
    )
    {
        mSelectCallback = callback;
        PetService.SetSelectedPet(petID, unselectOtherPets, Listen(), inUserData);
    }
}
