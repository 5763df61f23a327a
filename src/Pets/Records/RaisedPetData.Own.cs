namespace DEZidaz.Pet;

/// <summary>
/// The child's own pets: cache access and server requests. Every request is answered, with null or false on failure.
/// </summary>
public partial class RaisedPetData
{
    private const string DefaultModel = "RS_SHARED/WyrmlingBoyBashFul.kelbox/PfWyrmlingBoyBashFul";
    private const int LocalHatchMinutes = 1000;

    /// <summary>Callback of the pending selection.</summary>
    public static RaisedPetSelectEventHandler? mSelectCallback;

    /// <summary>Callback of the pending release.</summary>
    public static RaisedPetReleaseEventHandler? mReleaseCallback;

    /// <summary>Incremented at logout, so that late responses for the previous child are dropped.</summary>
    private static int mVisit;

    static RaisedPetData() =>
        Stage.Resetting += () =>
        {
            Reset();
            pGrowStates.Clear();
        };

    public static Dictionary<int, List<RaisedPetData>?> pActivePets => OwnPets.Active;

    public static Dictionary<int, List<RaisedPetData>?> pReleasedPets => OwnPets.Released;

    public static List<RaisedPetData> pInactivePets => OwnPets.Waiting;

    public static Dictionary<int, RaisedPetGrowthState[]> pGrowStates => OwnPets.GrowthStates;

    /// <summary>True while any save is unconfirmed.</summary>
    public static bool pSetRaisedPet => PetSaves.Unanswered > 0;

    private static string? ChildID => UserInfo.pInstance?.UserID;

    /// <summary>The current pet of a type.</summary>
    public static RaisedPetData? GetCurrentInstance(int ptype) => OwnPets.FindCurrent(ptype);

    public static RaisedPetData? GetByID(int raisedPetID) =>
        raisedPetID < 1 ? null : GetActiveWyrmlings().Find(pet => pet.RaisedPetID == raisedPetID);

    public static List<RaisedPetData> GetActiveWyrmlings() => [.. pActivePets.Values.SelectMany(pets => pets ?? [])];

    public static bool IsActivePetDataReady(int ptype) => pActivePets.GetValueOrDefault(ptype) != null;

    public static bool IsReleasedPetDataReady(int ptype) => pReleasedPets.GetValueOrDefault(ptype) != null;

    /// <summary>Replaces the active pets of a type; null removes them.</summary>
    public static void UpdateActivePet(int petTypeID, RaisedPetData? data) =>
        pActivePets[petTypeID] = data == null ? null : [data];

    public static void ResetActivePets(int ptype)
    {
        if (!IsActivePetDataReady(ptype))
            return;
        pActivePets[ptype] = null;
        ZVDebug.Log("Active pet reset");
    }

    /// <summary>Returns false if the pet is in the list already.</summary>
    public bool AppendToActivePet() => OwnPets.Add(pActivePets, this);

    public bool AppendToInactivePet() => OwnPets.Add(pReleasedPets, this);

    public bool AppendToPetArray(Dictionary<int, List<RaisedPetData>?> petArray) => OwnPets.Add(petArray, this);

    public static void AppendToPetArray(Dictionary<int, List<RaisedPetData>?> petArray, List<RaisedPetData> pDataArray)
    {
        foreach (var pet in pDataArray)
            pet.AppendToPetArray(petArray);
    }

    public bool RemoveFromActivePet() => OwnPets.Remove(pActivePets, this);

    public static void SetAllPetUnselected() => GetActiveWyrmlings().ForEach(pet => pet.IsSelected = false);

    public static void SetGrowthState(int inTypeID, RaisedPetGrowthState[] inGrowthState) =>
        pGrowStates[inTypeID] = inGrowthState;

    /// <summary>Called at logout; clears the cache.</summary>
    public static void Reset()
    {
        mVisit++;
        OwnPets.Forget();
        PetAnswers.AwaitedKinds.Clear();
        mSelectCallback = null;
        mReleaseCallback = null;
    }

    /// <summary>Runs the callback of a save.</summary>
    public void SetPetEventHandler(SetRaisedPetResponse? inResponse) => Saves.Tell(inResponse);

    /// <summary>Stores all dirty records on the device.</summary>
    public static void KeepMarked() => PetSaves.KeepMarked();

    /// <summary>Sends at most one dirty record of this type.</summary>
    public static void FlushSaveCache(int typeID) => PetSaves.SendNext(typeID);

    /// <summary>Sends all dirty records.</summary>
    public static void FlushAll() => PetSaves.SendAll();

    /// <summary>Creates a pet on this device only; the server doesn't know it.</summary>
    public static RaisedPetData CreateCustomizedPetData(
        int ptype,
        RaisedPetStage stage,
        string? resName,
        Gender gender,
        Color[]? colorMap,
        bool noColorMap
    )
    {
        var pet = new RaisedPetData
        {
            PetTypeID = ptype,
            pStage = stage,
            Geometry = string.IsNullOrEmpty(resName) ? DefaultModel : resName,
            Texture = "",
            Gender = gender,
            pHatchEndTime = DateTime.UtcNow.AddMinutes(LocalHatchMinutes),
            States =
            [
                new() { Key = "HAPPINESS", Value = 1 },
                new() { Key = "HUNGER", Value = 1 },
                new() { Key = "ENERGY", Value = 1 },
            ],
        };
        if (colorMap != null || !noColorMap)
            pet.SetColors(colorMap ?? [new Color(1, 0, 0), new Color(0, 1, 0), new Color(0, 0, 0)]);
        return pet;
    }

    public static void GetSelectedRaisedPet(bool selected, RaisedPetGetEventHandler? callback, object? inUserData) =>
        PetService.GetSelectedRaisedPet(
            ChildID,
            selected,
            Listen(),
            new RaisedPetGetData { mCallback = callback, mUserData = inUserData }
        );

    /// <summary>
    /// Gets all pets that aren't selected. Answered from the cache if there is one, which may include other types.
    /// </summary>
    public static void GetUnselectedPetsByTypes(
        int[]? ptypes,
        RaisedPetsGetEventHandler? callback,
        object? inUserData,
        bool forceRefresh = false
    )
    {
        if (ptypes == null)
            return;
        if (forceRefresh || pReleasedPets.Count == 0 && pInactivePets.Count == 0)
            PetService.GetUnselectedPetsByTypes(
                ChildID,
                ptypes,
                Listen(),
                new RaisedPetsGetData
                {
                    mCallback = callback,
                    mUserData = inUserData,
                    mTypes = ptypes,
                }
            );
        else
            callback?.Invoke(
                ptypes,
                [.. pReleasedPets.Values.SelectMany(pets => pets ?? []), .. pInactivePets],
                inUserData
            );
    }

    public static void CreateNewPet(
        int ptype,
        bool setAsSelectedPet,
        bool unselectOtherPets,
        RaisedPetCreateEventHandler? callback,
        object? inUserData
    )
    {
        ZVDebug.Log("New Pet Creating type = " + PetTexts.Write(ptype));
        PetService.CreateRaisedPet(
            ptype,
            setAsSelectedPet,
            unselectOtherPets,
            Listen(),
            new RaisedPetCreateData
            {
                mCallback = callback,
                mUserData = inUserData,
                mType = ptype,
            }
        );
    }

    /// <summary>Creates a pet and applies the inventory changes in one transaction.</summary>
    public static void CreateNewPet(
        int ptype,
        bool setAsSelectedPet,
        bool unselectOtherPets,
        RaisedPetData? inData,
        CommonInventoryRequest[]? inInventoryRequest,
        RaisedPetCreateEventHandler? callback,
        object? inUserData
    )
    {
        ZVDebug.Log("New Pet Creating type = " + PetTexts.Write(ptype));
        PetService.CreatePet(
            ptype,
            setAsSelectedPet,
            unselectOtherPets,
            inData,
            inInventoryRequest,
            Listen(),
            new RaisedPetCreateData
            {
                mCallback = callback,
                mUserData = inUserData,
                mType = ptype,
            }
        );
    }

    /// <param name="inUserData">The pet's record, if it is known.</param>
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

    public void ReleasePet(RaisedPetReleaseEventHandler? callback)
    {
        if (mReleaseCallback != null)
        {
            Log.Error("Calling Releasing Pet twice");
            return;
        }
        // Set even without a callback, to mark the release as pending.
        mReleaseCallback = callback ?? (_ => { });
        PetService.SetRaisedPetInactive(RaisedPetID, Listen(), this);
    }

    public static void ResolvePetArray(RaisedPetData[] parray, bool isactive)
    {
        foreach (var pet in parray)
            pet.ResolveLoadedData(isactive);
    }

    public static void ServiceEventHandler(string inType, bool inHasFailed, object? inObject, object? inUserData)
    {
        if (inHasFailed)
            Log.Error($"!!!{inType} failed!!!!");
        PetAnswers.Take(inType, inHasFailed, inObject, inUserData);
    }

    // Forwards only final events, and drops those for a previous child.
    private static ServiceEventHandler Listen()
    {
        var visit = mVisit;
        return (type, serviceEvent, _, result, userData) =>
        {
            if (visit == mVisit && serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
                ServiceEventHandler(type, serviceEvent == ServiceEvent.ERROR, result, userData);
        };
    }
}
