namespace DEZidaz.Pet;

/// <summary>An egg is kept warm; later the pet asks whether it may grow. Who says no keeps it small and is asked again another day.</summary>
public partial class RaisedPetManager
{
    private const string AskedKey = "GrowthAsked";

    /// <summary>Makes a record one of an age: its model and its stage.</summary>
    public static void SetAge(RaisedPetData inPet, int inAge, bool inSave)
    {
        if (FindType(inPet.PetTypeID) is not { } type)
            return;
        if (
            inAge >= 0
            && inAge < type._AgeData.Length
            && Array.FindLast(type._AgeData[inAge]._PetResList, model => model._Gender == inPet.Gender) is { } own
        )
            inPet.Geometry = own._Prefab;
        inPet.SetState(RaisedPetData.GetGrowthStage(inAge), inSave);
    }

    public static void StartHatching(RaisedPetData inPet)
    {
        if (FindType(inPet.PetTypeID) is { } type)
            pCurPetData?.StartHatching(type._HatchDuration, -1);
        else
            ZVDebug.LogError("Pet Type not found, hatching failed");
    }

    public static void StartHatching(string inTypeName)
    {
        var config = pConfigData;
        if (config == null || config.FindRaisedPetTypeInfo(inTypeName) is not { } type || pCurPetData is not { } pet)
            return;
        pet.PetTypeID = type._TypeID;
        pet.StartHatching(type._HatchDuration, -1);
    }

    /// <summary>The current pet becomes an egg in the hand again; always false.</summary>
    public bool CreateEggling()
    {
        if (pCurPetData is { } pet && FindType(pet.PetTypeID) is { } type)
        {
            pet.Geometry = type._EgglingPrefabName;
            pet.pPriority = 1;
            pet.SaveDataReal();
            pCreateInstance = true;
        }
        return false;
    }

    /// <summary>At most once a day.</summary>
    public void ShowGrowthPrompt(RaisedPet inPet)
    {
        var today = ServerTime
            .pCurrentTime.ToLocalTime()
            .ToString("d", System.Globalization.CultureInfo.InvariantCulture);
        if (inPet.pData is not { } data || data.FindAttrData(AskedKey)?.Value == today || !DoGrowPrompt(inPet))
            return;
        data.SetAttrData(AskedKey, today, DataType.STRING);
        data.SaveData();
    }

    public bool DoGrowPrompt(RaisedPet inPet)
    {
        var text = inPet.GetGrowthMsg(out var voice);
        if (!Ask("PetGrowConfirm", inPet, "icon-arrow-up", text, nameof(OnGrowDBYes), nameof(OnGrowDBNo)))
            return false;
        Speech.Say(voice);
        return true;
    }

    /// <summary>It gets its new body at the place where it stands.</summary>
    public void OnGrowDBYes()
    {
        CloseDialog();
        if (pCurPetInstance is not { pData: { } data } pet || !pet.GrowToNextAge())
            return;
        data.pLastGrowthTime = ServerTime.pCurrentTime;
        SetAge(data, RaisedPetData.GetAgeIndex(data.pStage), false);
        data.SaveDataReal();
        var place = pet.transform.Position;
        var turn = pet.transform.Rotation;
        CreatePet(data, place, turn, Owner);
    }

    public void OnGrowDBNo() => CloseDialog();

    // These have nothing to do here: a sleeping pet and a leader are seen by how they move.
    public void HandleZzzParticles(bool inEmit, RaisedPet inPet) { }

    public void CheckForLeadParticle() { }

    public void StopAllLeadParticles() { }
}
