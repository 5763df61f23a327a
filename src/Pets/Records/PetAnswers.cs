/*
 * Turns server responses about pets into changes of the cached lists, then reports to whoever
 * asked. Take picks a handler by method name, and lists first pass through Read, which resolves
 * the records. The context given with a request comes back as asked; it holds the type, the
 * callback and whether the pets are another user's, in which case they are handed on but not
 * cached. Selecting and releasing take their callbacks from static fields of RaisedPetData
 * instead, so their context is just the pet.
 */
namespace DEZidaz.Pet;

/// <summary>Handles the server's responses about pets: updates the cache, then runs the callback.</summary>
internal static class PetAnswers
{
    /// <summary>Type IDs whose released pets have been requested.</summary>
    public static HashSet<int> AwaitedKinds { get; } = [];

    /// <param name="answer">Null after an error.</param>
    /// <param name="asked">Context of the request.</param>
    public static void Take(string method, bool hasFailed, object? answer, object? asked)
    {
        switch (method)
        {
            case PetService.GET_ACTIVE_RAISED_PET
            or PetService.GET_SELECTED_RAISED_PET_BY_TYPE
            or PetService.GET_RELEASED_RAISED_PET
            or PetService.GET_SELECTED_RAISED_PET
            or PetService.GET_ALL_ACTIVE_PETS_BY_USER_ID:
                var isActive = method != PetService.GET_RELEASED_RAISED_PET;
                // Null stands for a failed request and leaves the cached lists alone, while an
                // answer without pets gives an empty list, which is stored like any other.
                TakeList(method, (RaisedPetGetData)asked!, hasFailed ? null : Read(answer, isActive));
                break;
            case PetService.GET_UNSELECTED_PETS_BY_TYPES:
                TakeUnselected((RaisedPetsGetData)asked!, Read(answer, true));
                break;
            case PetService.CREATE_RAISED_PET:
                TakeNew((RaisedPetCreateData)asked!, answer as RaisedPetData);
                break;
            case PetService.CREATE_PET:
                TakeNew((RaisedPetCreateData)asked!, (answer as CreatePetResponse)?.RaisedPetData);
                break;
            case PetService.SET_SELECTED_PET:
                TakeSelection(answer is true, asked as RaisedPetData);
                break;
            case PetService.SET_RAISED_PET_INACTIVE:
                TakeRelease(answer is true, asked as RaisedPetData);
                break;
        }
    }

    private static List<RaisedPetData> Read(object? answer, bool isActive)
    {
        var pets = answer as RaisedPetData[] ?? [];
        RaisedPetData.ResolvePetArray(pets, isActive);
        return [.. pets];
    }

    private static void TakeList(string method, RaisedPetGetData asked, List<RaisedPetData>? pets)
    {
        // The callback gets the requested type, except after the two methods that look for a
        // chosen pet: they report that pet's type, or -1 if there is none.
        var type = asked.mType;
        var isKept = pets != null && !asked.mIsMMOUser;
        if (method == PetService.GET_RELEASED_RAISED_PET)
        {
            // Done after an error too, so that the type doesn't stay marked as awaited.
            if (!asked.mIsMMOUser)
                AwaitedKinds.Remove(type);
            if (isKept)
                RaisedPetData.pReleasedPets[type] = pets;
        }
        else if (method is PetService.GET_SELECTED_RAISED_PET or PetService.GET_ALL_ACTIVE_PETS_BY_USER_ID)
        {
            var chosen =
                method == PetService.GET_SELECTED_RAISED_PET
                    ? pets?.FirstOrDefault()
                    : pets?.FindLast(pet => pet.IsSelected);
            // A late response may name a pet that the child has replaced since: keep the newer choice.
            if (
                isKept
                && OwnPets.Waiting.Exists(pet => pet.RaisedPetID == chosen?.RaisedPetID)
                && RaisedPetData.GetActiveWyrmlings() is [var own, ..]
            )
                chosen = own;
            else if (isKept)
                RaisedPetData.AppendToPetArray(RaisedPetData.pActivePets, pets!);
            type = chosen?.PetTypeID ?? -1;
        }
        else if (isKept)
        {
            RaisedPetData.pActivePets[type] = pets;
        }
        asked.mCallback?.Invoke(type, pets, asked.mUserData);
    }

    private static void TakeUnselected(RaisedPetsGetData asked, List<RaisedPetData> pets)
    {
        // Files the pets in the order of the requested types: for types 5 and 2, pets of types 2,
        // 5, 2 are filed as 5, 2, 2. The callback still gets the server's order.
        if (!asked.mIsMMOUser)
            Sort([.. asked.mTypes.SelectMany(type => pets.Where(pet => pet.PetTypeID == type))]);
        asked.mCallback?.Invoke(asked.mTypes, pets.Count > 0 ? pets : null, asked.mUserData);
    }

    private static void Sort(List<RaisedPetData> pets)
    {
        var released = RaisedPetData.pReleasedPets;
        RaisedPetData? found = null;
        foreach (var pet in pets)
        {
            // Overlapping requests return a pet twice. Skip it: two records of one pet would overwrite each other's
            // changes.
            if (OwnPets.All.Any(known => known.RaisedPetID == pet.RaisedPetID))
                continue;
            // An emptied type has a null list, which is replaced by a new one just like a missing
            // entry.
            if (pet.IsReleased)
                (released.GetValueOrDefault(pet.PetTypeID) ?? (released[pet.PetTypeID] = [])).Add(pet);
            else if (pet.pStage is RaisedPetStage.POWERUP or RaisedPetStage.FIND)
                found = pet;
            else
                RaisedPetData.pInactivePets.Add(pet);
        }
        // An egg that hasn't been found yet comes last.
        if (found != null)
            RaisedPetData.pInactivePets.Add(found);
    }

    private static void TakeNew(RaisedPetCreateData asked, RaisedPetData? pet)
    {
        // The callback runs even without a pet, so it must accept null.
        if (pet == null)
        {
            Log.Error("Failed creating pet data  for type:" + PetTexts.Write(asked.mType));
        }
        else
        {
            ZVDebug.Log("New Created Pet Data is ready");
            pet.ResolveLoadedData(true);
            pet.DumpData();
            // A list requested in the meantime may contain the new pet already. Use that record: two of them would
            // overwrite each other's changes.
            if (!pet.AppendToActivePet())
                pet = RaisedPetData.GetByID(pet.RaisedPetID);
        }
        asked.mCallback?.Invoke(asked.mType, pet, asked.mUserData);
    }

    private static void TakeSelection(bool success, RaisedPetData? pet)
    {
        // The old selection is cleared before the new pet is marked, as the reverse order could
        // clear the new mark as well. After an error, the selection stays as it was.
        if (!success)
            Log.Error("Select Pet failed");
        else
            RaisedPetData.SetAllPetUnselected();
        if (success && pet != null)
            pet.IsSelected = true;
        // The field is cleared before the call, so that a callback which starts another selection
        // can set it again without losing it.
        var callback = RaisedPetData.mSelectCallback;
        RaisedPetData.mSelectCallback = null;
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
            // If the released pets of this type aren't ready, the pet is only removed here; a
            // later response with released pets sets the whole list.
            pet.RemoveFromActivePet();
            if (RaisedPetData.IsReleasedPetDataReady(pet.PetTypeID))
                pet.AppendToInactivePet();
        }
        var callback = RaisedPetData.mReleaseCallback;
        RaisedPetData.mReleaseCallback = null;
        callback?.Invoke(success);
    }
}
