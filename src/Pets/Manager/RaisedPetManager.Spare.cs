namespace DEZidaz.Pet;

/// <summary>What nothing in the game asks of the pets' manager at present, and what has nothing to do here.</summary>
public partial class RaisedPetManager
{
    public bool DoExitSleepPrompt(RaisedPet inPet, SoundClip[] inClips, LocaleString inText)
    {
        if (!pBedtime.Ask("PetExitSleepConfirm", inPet, "icon-moon", inText))
            return false;
        Speech.Say(inClips);
        return true;
    }

    /// <summary>At most once a day.</summary>
    public void ShowGrowthPrompt(RaisedPet inPet) => pGrowingUp.AskOnceADay(inPet);

    public bool DoGrowPrompt(RaisedPet inPet) => pGrowingUp.Ask(inPet);

    /// <summary>Makes sure that there is a picture of the current pet.</summary>
    public void UpdatePetPicture()
    {
        if (pCurPetData is { } pet)
            pPhotos.Complete(pet);
    }

    public static int GetRandomPetID() => EggLottery.Draw();

    public static int GetRandomPetID(List<RaisedPetTypeInfo> inCandidates) => EggLottery.Draw(inCandidates);

    public static RaisedPetTypeInfo? FindCurrentMonthlyPet() => EggLottery.FindMonthly();

    /// <summary>The child has or had one.</summary>
    public static bool IsPetAcquired(RaisedPetTypeInfo inType) => EggLottery.IsAcquired(inType);

    /// <summary>Makes a record one of an age: its model and its stage.</summary>
    public static void SetAge(RaisedPetData inPet, int inAge, bool inSave) => GrowingUp.SetAge(inPet, inAge, inSave);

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

    // A sleeping pet and a leader are seen by how they move.
    public void HandleZzzParticles(bool inEmit, RaisedPet inPet) { }

    public void CheckForLeadParticle() { }

    public void StopAllLeadParticles() { }
}
