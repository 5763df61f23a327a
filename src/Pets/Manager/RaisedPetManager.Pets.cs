/*
 * Turns the records of active pets into objects in the scene. CreateInstances runs while
 * pCreateInstance is set and starts a load for each allowed pet through CreatePet; the result
 * arrives in OnPetReady, which registers the pet and places it with FinalizePet. After that
 * WatchPet runs instead: it places the pets once more when the level is ready, then sees to the
 * growth question and the photo. mPetNeedFinalize says that this second placing is still due, and
 * pAllPetLoaded that no further model is awaited.
 */
namespace DEZidaz.Pet;

using System.Collections;

/// <summary>Creates the pets of a scene and puts them in their places.</summary>
public partial class RaisedPetManager
{
    private const string EgglingMarker = "PfMarker_OrlieEggling";

    /// <summary>Angle in degrees between two pets that follow the same avatar.</summary>
    private const float Spread = 30;

    public static RaisedPetItemData CreatePet(
        RaisedPetData inPet,
        Vector3 inPosition,
        Quaternion inRotation,
        SceneObject? inMessageObject,
        string inAnimSet = ""
    ) => CreatePet(UserInfo.pInstance?.UserID ?? "", inPet, inPosition, inRotation, inMessageObject, inAnimSet);

    /// <summary>
    /// Loads a pet asynchronously, never within this call. The listener receives "OnPetReady", with null if loading has
    /// failed.
    /// </summary>
    public static RaisedPetItemData CreatePet(
        string inUserID,
        RaisedPetData inPet,
        Vector3 inPosition,
        Quaternion inRotation,
        SceneObject? inMessageObject,
        string inAnimSet = ""
    )
    {
        // An egg in hand without a model gets the eggling prefab of its type. The change is saved
        // only if the pet belongs to this user, so another player's record is altered in memory
        // only.
        if (
            string.IsNullOrEmpty(inPet.Geometry)
            && inPet.pStage == RaisedPetStage.EGGINHAND
            && FindType(inPet.PetTypeID) is { } type
        )
        {
            inPet.Geometry = type._EgglingPrefabName;
            if (inUserID == UserInfo.pInstance?.UserID)
                inPet.SaveDataReal();
        }
        var loader = new RaisedPetItemData(inUserID, inPet, inPosition, inRotation, inMessageObject, inAnimSet);
        RoutineRunner.RunRoutine(Load(loader));
        return loader;
    }

    /// <summary>Called when a pet has loaded; null if loading has failed.</summary>
    public virtual void OnPetReady(RaisedPet? inPet)
    {
        // Both flags are set although nothing has loaded, because the level would otherwise wait
        // for this pet until the timeout.
        if (inPet == null)
        {
            Log.Error("A pet's model is missing.");
            pAllPetLoaded = true;
            mIsReady = true;
            return;
        }
        var isCurrent = inPet.pData == pCurPetData;
        // After growing, the new model replaces the old one.
        var hasGrown = isCurrent && pCurPetInstance is { } old && old != inPet && old.pData == inPet.pData;
        // The old model must go before pCurPetInstance is overwritten, since that property is what
        // leads to it here.
        if (hasGrown)
            Destroy(pCurPetInstance!.Owner);
        if (isCurrent)
            pCurPetInstance = inPet;
        // Raised before the pet is placed, so that pets don't share an angle: the second stands 30
        // degrees from the first, the third 60.
        if (_MultiPets)
            PetBase.pAvatarOffSetOffSetNow += Spread;
        FinalizePet(inPet);
        if (hasGrown)
            GrowingUp.Cheer(inPet);
        if (FindType(inPet.pData!.PetTypeID) is { } type)
            inPet.SetTypeInfo(type);
        SetDefaultClickActivatedObject(inPet);
        if (isCurrent)
        {
            UpdatePetMeter();
            PlaceEggling(inPet);
        }
        else
        {
            inPet.pMeterPaused = true;
        }
        // With several pets, each allowed one needs its object. Otherwise the current pet is
        // enough, and the flag stays true when another pet, such as a visitor's, arrives later.
        pAllPetLoaded = _MultiPets ? CheckAllPetsLoaded() : pAllPetLoaded || isCurrent;
        if (pAllPetLoaded)
            mIsReady = true;
    }

    /// <summary>
    /// Following is set up first, then a bed or the start marker decides the position. The pet is
    /// moved to the avatar only if neither of them will place it.
    /// </summary>
    public void FinalizePet(RaisedPet inPet)
    {
        var isSleeping = inPet.pData is { pIsSleeping: true };
        if (_FollowAvatar && AvAvatar.pObject != null)
        {
            inPet.SetAvatar(AvAvatar.pObject.Transform, true, true);
            inPet.SetFollowAvatar(true);
            inPet.pAIActor?.SetState(AIRaisedPetFSM.NORMAL);
            if (!isSleeping && _PetStartMarker == null)
                inPet.MoveToAvatar(true);
        }
        if (isSleeping)
            pBedtime.PutToBed(inPet);
        else if (_PetStartMarker != null)
            inPet.transform.TakePlaceOf(_PetStartMarker);
    }

    public void FinalizeAllPet()
    {
        mPetNeedFinalize = false;
        if (!_MultiPets && pCurPetInstance is { } current)
            FinalizePet(current);
        if (!_MultiPets)
            return;
        // Records whose object hasn't been created are skipped.
        foreach (var data in RaisedPetData.pActivePets.GetValueOrDefault(pCurrentPetType) ?? [])
            if (data.pObject is { } owner && owner.Get<RaisedPet>() is { } pet)
                FinalizePet(pet);
    }

    /// <summary>
    /// Relies on the order of the RaisedPetStage values: whatever lies from BABY to ADULT, both
    /// included, counts as hatched.
    /// </summary>
    public static bool IsPetHatched(RaisedPetData? inPet) =>
        inPet != null && inPet.IsValid() && inPet.pStage is >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT;

    public static bool IsPetInstanceAllowed(RaisedPetData? inPet)
    {
        if (inPet == null || !inPet.IsValid())
            return false;
        // An egg in hand is allowed whatever the nursery's ages are. A hatched pet must be listed
        // in _NurseryAges, unless that list is empty or there is no manager. With only BABY
        // listed, an ADULT is refused but an EGGINHAND still appears.
        return inPet.pStage == RaisedPetStage.EGGINHAND
            || IsPetHatched(inPet)
                && (
                    pInstance is not { _NurseryAges.Length: > 0 } manager || manager._NurseryAges.Contains(inPet.pStage)
                );
    }

    /// <summary>
    /// Pets that aren't allowed here are passed over, as they never get an object and would keep
    /// the answer false. No list at all counts as loaded.
    /// </summary>
    public static bool CheckAllPetsLoaded() =>
        RaisedPetData.pActivePets.GetValueOrDefault(pCurrentPetType) is not { } pets
        || pets.TrueForAll(pet => !IsPetInstanceAllowed(pet) || pet.pObject != null);

    public void SetDefaultClickActivatedObject(RaisedPet inPet) =>
        inPet.SetClickActivateObject(
            inPet.pData is { pStage: RaisedPetStage.EGGINHAND } ? _EgglingClickActivateObject : _PetClickActivateObject
        );

    // Starts a tick later, so that the answer never arrives before the caller has finished its own bookkeeping.
    private static IEnumerator Load(RaisedPetItemData loader)
    {
        yield return null;
        loader.LoadResource();
    }

    private void CreateInstances()
    {
        if (!IsActivePetDataReady())
        {
            // Without any selected pet there is nothing to wait for.
            if (mIsReady)
                pCreateInstance = false;
            return;
        }
        if (pCurPetData is { pIsHatching: true } egg)
        {
            // The child's other pets arrive a moment after the egg's record.
            if (!mIsUnselectedPetReady)
                return;
            // Choose replaces pCurPetData and the current type, so the code below must read both
            // afterwards; it then creates the friend instead of the egg.
            if (Nest.FindFriend(egg) is { } friend)
                Choose(friend);
        }
        // Cleared before the loads start, so that the next Update goes on to WatchPet and doesn't
        // request the same pets twice.
        pCreateInstance = false;
        pAllPetLoaded = false;
        if (pCurPetData is not { } current)
            return;
        if (current.pStage == RaisedPetStage.HATCHING)
            _MeterPaused = true;
        RaisedPetData[] pets = _MultiPets ? [.. RaisedPetData.pActivePets[pCurrentPetType]!] : [current];
        // If no pet is allowed, OnPetReady will not be called, so mIsReady has to be set here.
        mPetNeedFinalize = Array.Exists(pets, IsPetInstanceAllowed);
        if (!mPetNeedFinalize)
        {
            ZVDebug.Log("Pet cannot be instanced here");
            mIsReady = true;
        }
        // The origin is provisional: FinalizePet moves the pet to its bed, the marker or the
        // avatar, and it stays here only if none of these applies.
        foreach (var pet in pets)
            if (IsPetInstanceAllowed(pet))
                CreatePet(pet, Vector3.Zero, Quaternion.Identity, Owner);
    }

    private void WatchPet()
    {
        // OnPetReady may have placed the pets before the level was ready. This repeats it once, as
        // FinalizeAllPet clears the flag.
        if (pLevelReady && mPetNeedFinalize && pAllPetLoaded)
            FinalizeAllPet();
        if (pCurPetInstance is not { } pet)
            return;
        // While a question is open or the level isn't ready, pCheckPetAge stays set and the check
        // is made in a later tick.
        if (pCheckPetAge && _CanCheckPetAge && pAllPetLoaded && pLevelReady && !mQuestion.IsOpen)
        {
            pCheckPetAge = false;
            if (pet.CheckForSkillCompleted())
                pGrowingUp.AskOnceADay(pet);
        }
        // A record with pNoSave leaves the flag unset, so a pet that can be saved is still checked
        // when it becomes the current one.
        if (mIsWumblePictureInitialized || pCurPetData is not { pNoSave: false } own)
            return;
        mIsWumblePictureInitialized = true;
        pPhotos.Complete(own);
    }

    private void PlaceEggling(RaisedPet pet)
    {
        if (pet.pData!.pStage != RaisedPetStage.EGGINHAND || Stage.Find(EgglingMarker) is not { } marker)
            return;
        // Switched off for the manager too, not only for this pet, because FinalizeAllPet would
        // otherwise make the egg follow the avatar again.
        _FollowAvatar = false;
        pet.SetAvatar(null, false, false);
        pet.SetFollowAvatar(false);
        pet.transform.TakePlaceOf(marker.Transform);
    }
}
