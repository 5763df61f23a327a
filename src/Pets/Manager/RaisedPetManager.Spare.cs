namespace DEZidaz.Pet;

/// <summary>Public members without a caller at present, some of them without effect.</summary>
public partial class RaisedPetManager
{
    public bool DoExitSleepPrompt(RaisedPet inPet, SoundClip[] inClips, LocaleString inText)
    {
        if (!pBedtime.Ask("PetExitSleepConfirm", inPet, "icon-moon", inText))
            return false;
        Speech.Say(inClips);
        return true;
    }

    /// <summary>Asks whether the pet may grow, at most once a day.</summary>
    public void ShowGrowthPrompt(RaisedPet inPet) => pGrowingUp.AskOnceADay(inPet);

    public bool DoGrowPrompt(RaisedPet inPet) => pGrowingUp.Ask(inPet);

    /// <summary>Takes a photo of the current pet if there is none yet.</summary>
    public void UpdatePetPicture()
    {
        if (pCurPetData is { } pet)
            pPhotos.Complete(pet);
    }

    public static int GetRandomPetID() => EggLottery.Draw();

    public static int GetRandomPetID(List<RaisedPetTypeInfo> inCandidates) => EggLottery.Draw(inCandidates);

    public static RaisedPetTypeInfo? FindCurrentMonthlyPet() => EggLottery.FindMonthly();

    /// <summary>True if the child has or had a pet of this kind.</summary>
    public static bool IsPetAcquired(RaisedPetTypeInfo inType) => EggLottery.IsAcquired(inType);

    /// <summary>Sets a record's model and stage for an age.</summary>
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

    /// <summary>Turns the current pet back into an egg in hand; always returns false.</summary>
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

    // No effect: sleeping and leading pets are recognized by their animations.
    public void HandleZzzParticles(bool inEmit, RaisedPet inPet) { }

    public void CheckForLeadParticle() { }

    public void StopAllLeadParticles() { }
}
