namespace DEZidaz.Pet;

/// <summary>
/// The pets of the child that plays: who they are, and how the server is asked for them, for new ones, and to change
/// who comes along. Everybody is answered, if only with nothing.
/// </summary>
public partial class RaisedPetData
{
    private const string DefaultModel = "RS_SHARED/WyrmlingBoyBashFul.kelbox/PfWyrmlingBoyBashFul";
    private const int LocalHatchMinutes = 1000;

    /// <summary>Hears of the selection that is under way.</summary>
    public static RaisedPetSelectEventHandler? mSelectCallback;

    /// <summary>Hears of the release that is under way.</summary>
    public static RaisedPetReleaseEventHandler? mReleaseCallback;

    /// <summary>Counts children: what comes for an earlier one is for nobody.</summary>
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

    /// <summary>A save is without its answer.</summary>
    public static bool pSetRaisedPet => PetSaves.Unanswered > 0;

    private static string? ChildID => UserInfo.pInstance?.UserID;

    /// <summary>The child's own one of a kind.</summary>
    public static RaisedPetData? GetCurrentInstance(int ptype) => OwnPets.FindCurrent(ptype);

    public static RaisedPetData? GetByID(int raisedPetID) =>
        raisedPetID < 1 ? null : GetActiveWyrmlings().Find(pet => pet.RaisedPetID == raisedPetID);

    public static List<RaisedPetData> GetActiveWyrmlings() => [.. pActivePets.Values.SelectMany(pets => pets ?? [])];

    public static bool IsActivePetDataReady(int ptype) => pActivePets.GetValueOrDefault(ptype) != null;

    public static bool IsReleasedPetDataReady(int ptype) => pReleasedPets.GetValueOrDefault(ptype) != null;

    /// <summary>Without a pet the kind has none any more.</summary>
    public static void UpdateActivePet(int petTypeID, RaisedPetData? data) =>
        pActivePets[petTypeID] = data == null ? null : [data];

    public static void ResetActivePets(int ptype)
    {
        if (!IsActivePetDataReady(ptype))
            return;
        pActivePets[ptype] = null;
        ZVDebug.Log("Active pet reset");
    }

    /// <summary>False for a pet that is already there.</summary>
    public bool AppendToActivePet() => OwnPets.Add(pActivePets, this);

    public bool AppendToInactivePet() => OwnPets.Add(pReleasedPets, this);

    public bool RemoveFromActivePet() => OwnPets.Remove(pActivePets, this);

    public static void SetAllPetUnselected() => GetActiveWyrmlings().ForEach(pet => pet.IsSelected = false);

    public static void SetGrowthState(int inTypeID, RaisedPetGrowthState[] inGrowthState) =>
        pGrowStates[inTypeID] = inGrowthState;

    /// <summary>The child leaves.</summary>
    public static void Reset()
    {
        mVisit++;
        OwnPets.Forget();
        PetAnswers.AwaitedKinds.Clear();
        mSelectCallback = null;
        mReleaseCallback = null;
    }

    /// <summary>What is marked is on the device before it is sent.</summary>
    public static void KeepMarked() => PetSaves.KeepMarked();

    /// <summary>Sends at most one marked pet of a kind.</summary>
    public static void FlushSaveCache(int typeID) => PetSaves.SendNext(typeID);

    /// <summary>Sends all that is marked, of whatever kind.</summary>
    public static void FlushAll() => PetSaves.SendAll();

    /// <summary>A pet that only this device knows.</summary>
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

    /// <summary>What is known answers at once, pets of other kinds included.</summary>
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

    /// <summary>The pet and what it costs come together or not at all.</summary>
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

    public static void ServiceEventHandler(string inType, bool inHasFailed, object? inObject, object? inUserData)
    {
        if (inHasFailed)
            Log.Error($"!!!{inType} failed!!!!");
        PetAnswers.Take(inType, inHasFailed, inObject, inUserData);
    }

    // Hears only the end, and only while the child is still there.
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
