/*
 * Asks the server for the pets of the child or of another user, and creates pets, either through
 * the server or on this device alone. Some questions are answered from the cache if it holds a
 * list; otherwise a request goes to PetService with an object that carries the callback and the
 * caller's data. The reply passes through the handler from Listen to ServiceEventHandler, which
 * updates the cache and then runs the callback. A callback can therefore run before the asking
 * method returns, or much later.
 */
namespace DEZidaz.Pet;

/// <summary>Questions about pets, and new ones. Everybody who asks is answered, if only with nothing.</summary>
public partial class RaisedPetData
{
    private const string DefaultModel = "RS_SHARED/WyrmlingBoyBashFul.kelbox/PfWyrmlingBoyBashFul";
    /// <summary>
    /// 1000 minutes are 16 hours and 40 minutes.
    /// </summary>
    private const int LocalHatchMinutes = 1000;

    // Kinds whose free pets are on their way.
    private static readonly HashSet<int> mReleasedAskedFor = [];

    private static string? ChildID => UserInfo.pInstance?.UserID;

    public static void GetActivePets(int ptype, RaisedPetGetEventHandler? callback, object? inUserData)
    {
        // An empty list counts as known and is answered without a request; only a missing or null
        // entry asks the server. The callback gets the cache's own list, so changing it changes
        // the cache.
        if (pActivePets.GetValueOrDefault(ptype) is { } pets)
            callback?.Invoke(ptype, pets, inUserData);
        else
            PetService.GetActivePet(
                ChildID,
                ptype,
                Listen(),
                new RaisedPetGetData
                {
                    mCallback = callback,
                    mUserData = inUserData,
                    mType = ptype,
                }
            );
    }

    /// <summary>
    /// Asks the server even if pets are cached. No type is given here, because the reply handler
    /// takes it from the pet that arrives.
    /// </summary>
    public static void GetSelectedRaisedPet(bool selected, RaisedPetGetEventHandler? callback, object? inUserData) =>
        PetService.GetSelectedRaisedPet(
            ChildID,
            selected,
            Listen(),
            new RaisedPetGetData { mCallback = callback, mUserData = inUserData }
        );

    /// <summary>
    /// The callback's type will be that of the last selected pet in the reply, or -1 if none is
    /// selected; the list itself can hold several types.
    /// </summary>
    public static void GetAllActivePets(bool active, RaisedPetGetEventHandler? callback, object? inUserData) =>
        PetService.GetAllActivePetsByuserId(
            ChildID,
            active,
            Listen(),
            new RaisedPetGetData { mCallback = callback, mUserData = inUserData }
        );

    public static void GetReleasedPets(int ptype, RaisedPetGetEventHandler? callback, object? inUserData)
    {
        if (pReleasedPets.GetValueOrDefault(ptype) is { } pets)
        {
            callback?.Invoke(ptype, pets, inUserData);
            return;
        }
        // Add returns false while a request for this type is pending. The second caller is then
        // only logged and its callback isn't run. Take removes the type when the reply comes,
        // failed or not, so that a later call can ask again.
        if (!mReleasedAskedFor.Add(ptype))
        {
            Log.Error("Calling GetReleasedPets again before the first call returns");
            return;
        }
        PetService.GetReleasedPet(
            ChildID,
            ptype,
            Listen(),
            new RaisedPetGetData
            {
                mCallback = callback,
                mUserData = inUserData,
                mType = ptype,
            }
        );
    }

    /// <summary>What is known answers at once, pets of other kinds included.</summary>
    public static void GetUnselectedPetsByTypes(
        int[]? ptypes,
        RaisedPetsGetEventHandler? callback,
        object? inUserData,
        bool forceRefresh = false
    )
    {
        // Without types nothing is requested, and the callback isn't run.
        if (ptypes == null)
            return;
        // The "and" binds first: the server is asked on a forced refresh, or if both caches are
        // empty. An entry in the released cache counts even if its list is empty or null. The
        // cached answer is a new list, so callers can change it without changing the cache.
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

    /// <summary>Gets another user's pets.</summary>
    public static void GetUserPetData(
        int ptype,
        string userID,
        bool isActive,
        RaisedPetGetEventHandler? callback,
        object? inUserData
    )
    {
        // This mark keeps another user's pets out of the child's cache when the reply comes. It
        // also leaves the pending mark of the child's own GetReleasedPets untouched.
        var asked = new RaisedPetGetData
        {
            mCallback = callback,
            mUserData = inUserData,
            mType = ptype,
            mIsMMOUser = true,
        };
        if (isActive)
            PetService.GetActivePet(userID, ptype, Listen(), asked);
        else
            PetService.GetReleasedPet(userID, ptype, Listen(), asked);
    }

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
        // The hatching time comes from the device's clock, not from the server's.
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
        // Given colors are used even if noColorMap is true. Without any, the pet gets red, green
        // and black, or no colors if noColorMap is true.
        if (colorMap != null || !noColorMap)
            pet.SetColors(colorMap ?? [new Color(1, 0, 0), new Color(0, 1, 0), new Color(0, 0, 0)]);
        return pet;
    }

    public static RaisedPetData InitDefault(
        int ptype,
        RaisedPetStage stage,
        string? resName,
        Gender gender,
        bool addToActivePets
    )
    {
        // No color map and noColorMap set to true: the pet gets no colors here.
        var pet = CreateCustomizedPetData(ptype, stage, resName, gender, null, true);
        // Replaces the whole list of active pets of this type, not just one entry.
        if (addToActivePets)
            UpdateActivePet(ptype, pet);
        return pet;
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
        // The type travels along because a failed reply has no pet to take it from, yet the
        // callback and the log need it.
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
        // This reply wraps the pet in a CreatePetResponse, unlike that of CreateRaisedPet;
        // ServiceEventHandler unwraps it, and both end in TakeNew.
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

    // Hears only what comes while the child is still there.
    private static ServiceEventHandler Listen()
    {
        // Remembers the visit at the time of the request. Reset raises the counter at logout: a
        // request made in visit 3 finds 4 when its reply comes late, and the reply is dropped
        // without running the callback.
        var visit = mVisit;
        return (type, serviceEvent, progress, result, userData) =>
        {
            if (visit == mVisit)
                ServiceEventHandler(type, serviceEvent, progress, result, userData);
        };
    }
}
