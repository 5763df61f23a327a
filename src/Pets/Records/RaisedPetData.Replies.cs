/*
 * Handles the final replies of PetService to requests about pets. ServiceEventHandler picks a
 * method by the request's name, and the records are resolved from their attributes before they
 * enter the cache. The cache and the selection flags are updated first and the callback runs last,
 * so that a callback sees the new state. Replies about another user's pets go to the callback
 * only.
 */
namespace DEZidaz.Pet;

/// <summary>What the server says about pets goes into the cache, then to whoever asked.</summary>
public partial class RaisedPetData
{
    /// <summary>Hears of the selection that is under way.</summary>
    public static RaisedPetSelectEventHandler? mSelectCallback;

    /// <summary>Hears of the release that is under way.</summary>
    public static RaisedPetReleaseEventHandler? mReleaseCallback;

    public static void ServiceEventHandler(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        // Progress events end here; otherwise a request would be answered before its result is
        // there.
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        var hasFailed = inEvent == ServiceEvent.ERROR;
        if (hasFailed)
            Log.Error($"!!!{inType} failed!!!!");
        switch (inType)
        {
            // The user data must be the object that the matching request passed, or the cast
            // throws. A failure gives null, whereas a successful reply without pets gives an empty
            // list, so callers can tell them apart.
            case PetService.GET_ACTIVE_RAISED_PET
            or PetService.GET_SELECTED_RAISED_PET_BY_TYPE
            or PetService.GET_RELEASED_RAISED_PET
            or PetService.GET_SELECTED_RAISED_PET
            or PetService.GET_ALL_ACTIVE_PETS_BY_USER_ID:
                Take(
                    inType,
                    (RaisedPetGetData)inUserData!,
                    hasFailed ? null : Resolve(inObject, inType != PetService.GET_RELEASED_RAISED_PET)
                );
                break;
            case PetService.GET_UNSELECTED_PETS_BY_TYPES:
                // A failed reply isn't told apart here: like an empty one, it normally ends as
                // null for the callback.
                TakeUnselected((RaisedPetsGetData)inUserData!, Resolve(inObject, true));
                break;
            case PetService.CREATE_RAISED_PET:
                TakeNew((RaisedPetCreateData)inUserData!, inObject as RaisedPetData);
                break;
            case PetService.CREATE_PET:
                TakeNew((RaisedPetCreateData)inUserData!, (inObject as CreatePetResponse)?.RaisedPetData);
                break;
            case PetService.SET_SELECTED_PET:
                // Anything but a true result counts as failure, null included.
                TakeSelection(inObject is true, inUserData as RaisedPetData);
                break;
            case PetService.SET_RAISED_PET_INACTIVE:
                TakeRelease(inObject is true, inUserData as RaisedPetData);
                break;
        }
    }

    private static List<RaisedPetData> Resolve(object? answer, bool isActive)
    {
        // An answer that is null or of another type becomes an empty array.
        RaisedPetData[] pets = [.. answer as RaisedPetData[] ?? []];
        ResolvePetArray(pets, isActive);
        return [.. pets];
    }

    private static void Take(string method, RaisedPetGetData asked, List<RaisedPetData>? pets)
    {
        var type = asked.mType;
        // Failed replies and those about another user leave the cache as it was.
        var isKept = pets != null && !asked.mIsMMOUser;
        if (method == PetService.GET_RELEASED_RAISED_PET)
        {
            // Done on failure too, or GetReleasedPets would refuse this type from then on.
            if (!asked.mIsMMOUser)
                mReleasedAskedFor.Remove(type);
            if (isKept)
                pReleasedPets[type] = pets;
        }
        else if (method is PetService.GET_SELECTED_RAISED_PET or PetService.GET_ALL_ACTIVE_PETS_BY_USER_ID)
        {
            // These requests name no type, so it comes from the pets. If pets of types 12 and 14
            // arrive and only the second is selected, the list of all active pets is reported as
            // type 14. Without a match it is -1.
            type = (
                method == PetService.GET_SELECTED_RAISED_PET
                    ? pets?.FirstOrDefault()
                    : pets?.FindLast(pet => pet.IsSelected)
            )?.PetTypeID
                ?? -1;
            // Adds pet by pet, because the reply can span types and pets already listed must not
            // appear twice. The other requests cover one type and replace its list.
            if (isKept)
                AppendToPetArray(pActivePets, pets!);
        }
        else if (isKept)
        {
            pActivePets[type] = pets;
        }
        asked.mCallback?.Invoke(type, pets, asked.mUserData);
    }

    private static void TakeUnselected(RaisedPetsGetData asked, List<RaisedPetData> pets)
    {
        // Only pets of the requested types enter the cache, in the order of the types, though the
        // callback gets all that came. Each type should be listed once, since its pets are added
        // for each mention.
        if (pets.Count > 0 && !asked.mIsMMOUser)
        {
            RaisedPetData? found = null;
            foreach (var pet in asked.mTypes.SelectMany(type => pets.Where(pet => pet.PetTypeID == type)))
            {
                // Creates the type's list if there is none yet or its entry is null.
                if (pet.IsReleased)
                    (pReleasedPets.GetValueOrDefault(pet.PetTypeID) ?? (pReleasedPets[pet.PetTypeID] = [])).Add(pet);
                else if (pet.pStage is RaisedPetStage.POWERUP or RaisedPetStage.FIND)
                    found = pet;
                else
                    pInactivePets.Add(pet);
            }
            // An egg that is still being looked for comes last.
            if (found != null)
                pInactivePets.Add(found);
        }
        // No pets at all are reported as null, not as an empty list.
        asked.mCallback?.Invoke(asked.mTypes, pets.Count > 0 ? pets : null, asked.mUserData);
    }

    private static void TakeNew(RaisedPetCreateData asked, RaisedPetData? pet)
    {
        if (pet == null)
        {
            Log.Error("Failed creating pet data  for type:" + PetTexts.Write(asked.mType));
        }
        else
        {
            ZVDebug.Log("New Created Pet Data is ready");
            // Must come before the pet is added, so that the cache holds a record whose stage and
            // times are worked out.
            pet.ResolveLoadedData(true);
            pet.DumpData();
            // A list that was asked for meanwhile may have brought it: two records of one pet would undo each other's changes.
            if (!pet.AppendToActivePet())
                pet = GetByID(pet.RaisedPetID);
        }
        // Gets the record that the cache holds, which may not be the one that arrived, or null on
        // failure.
        asked.mCallback?.Invoke(asked.mType, pet, asked.mUserData);
    }

    private static void TakeSelection(bool success, RaisedPetData? pet)
    {
        if (success)
        {
            // Clears the flag on all cached active pets, whether or not the request asked to
            // unselect the others.
            SetAllPetUnselected();
            if (pet != null)
                pet.IsSelected = true;
        }
        else
        {
            Log.Error("Select Pet failed");
        }
        // Cleared before the call, so that a callback can start another selection without losing
        // its new callback.
        var callback = mSelectCallback;
        mSelectCallback = null;
        callback?.Invoke(success);
    }

    private static void TakeRelease(bool success, RaisedPetData? pet)
    {
        if (!success)
            Log.Error("Release Pet failed");
        else
            ZVDebug.Log("Release Pet successful");
        if (success && pet != null)
        {
            pet.RemoveFromActivePet();
            // Without a loaded list the pet isn't added: a list with just this pet would look
            // complete to GetReleasedPets, which would then not ask the server for the rest.
            if (IsReleasedPetDataReady(pet.PetTypeID))
                pet.AppendToInactivePet();
        }
        // ReleasePet refuses to start while this field is set, so it is cleared first; the
        // callback can then release the next pet. A failure clears it too.
        var callback = mReleaseCallback;
        mReleaseCallback = null;
        callback?.Invoke(success);
    }
}
