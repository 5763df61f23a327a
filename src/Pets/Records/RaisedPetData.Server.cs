namespace DEZidaz.Pet;

/// <summary>Asks the server for pets, for new ones, and to change who comes along. Everybody is answered, if only with nothing.</summary>
public partial class RaisedPetData
{
    /// <summary>Hears of the selection that is under way.</summary>
    public static RaisedPetSelectEventHandler? mSelectCallback;

    /// <summary>Hears of the release that is under way.</summary>
    public static RaisedPetReleaseEventHandler? mReleaseCallback;

    private static string? ChildID => UserInfo.pInstance?.UserID;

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

    public static void ServiceEventHandler(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        var hasFailed = inEvent == ServiceEvent.ERROR;
        if (hasFailed)
            Log.Error($"!!!{inType} failed!!!!");
        PetAnswers.Take(inType, hasFailed, inObject, inUserData);
    }

    // Hears only what comes while the child is still there.
    private static ServiceEventHandler Listen()
    {
        var visit = mVisit;
        return (type, serviceEvent, progress, result, userData) =>
        {
            if (visit == mVisit)
                ServiceEventHandler(type, serviceEvent, progress, result, userData);
        };
    }
}
