/*
 * Loads the record shared by the child's pets, then the pets themselves. LoadGlobals requests the
 * record, and OnGlobals keeps it in pPetPairData and reads the next picture slot and the current
 * type from it. LoadPets holds back while that request is open, then answers from the cache or
 * asks the server. Either way RaisedPetGetCallback picks the current pet and sets mIsReady if the
 * level has no model to wait for.
 */
namespace DEZidaz.Pet;

/// <summary>Which pets the child has, and what is kept about them all.</summary>
public partial class RaisedPetManager
{
    private const string Globals = "Global";
    private const string NextIndexKey = "NextRaisedPetIndex";
    private const string CurrentTypeKey = "CurrentRaisedPetType";

    private bool mHasAskedForGlobals;

    public static int[] GetPetTypeIds()
    {
        var config = pConfigData;
        return config == null ? [] : Array.ConvertAll(config._PetTypes, type => type._TypeID);
    }

    public static bool IsActivePetDataReady() =>
        pPetPairData != null && RaisedPetData.IsActivePetDataReady(pCurrentPetType);

    public static void SaveCurPetData()
    {
        pPetPairData?.SetValueAndSave(NextIndexKey, PetTexts.Write(pNextRaisedPetIndex));
        pPetPairData?.SetValueAndSave(CurrentTypeKey, PetTexts.Write(pCurrentPetType));
    }

    public static void SetAndSaveCurrentType(int inTypeID)
    {
        pCurrentPetType = inTypeID;
        SaveCurPetData();
    }

    /// <summary>A slot of its own for a pet that has none yet, also if the count was lost.</summary>
    public static int TakeImagePosition()
    {
        var taken = RaisedPetData
            .GetActiveWyrmlings()
            .Concat(RaisedPetData.pReleasedPets.Values.SelectMany(pets => pets ?? []))
            .Concat(RaisedPetData.pInactivePets);
        // Takes the highest of the used slots, the counter minus one and 0, then adds one. Slots 3
        // and 7 with a counter of 5 give Max(3, 7, 4, 0) + 1 = 8, and the counter becomes 9.
        // Without pets and with a counter of 0 the result is 1.
        var position = taken.Select(pet => pet.ImagePosition ?? 0).Append(pNextRaisedPetIndex - 1).Append(0).Max() + 1;
        pNextRaisedPetIndex = position + 1;
        SaveCurPetData();
        return position;
    }

    private void LoadGlobals()
    {
        // Holds LoadPets back until OnGlobals has run; without a configuration no answer would
        // come, so it is cleared again.
        mHasAskedForGlobals = true;
        var config = PairDataConfig.pInstance;
        if (config != null)
            config.Load(Globals, OnGlobals, this);
        else
            mHasAskedForGlobals = false;
    }

    private void OnGlobals(PairData? pairs, object? inUserData)
    {
        mHasAskedForGlobals = false;
        // An answer for a manager that is no longer the instance is dropped. Without a record
        // pPetPairData isn't set, and while it is null SaveCurPetData writes nothing.
        if (pInstance != this || pairs == null)
            return;
        pPetPairData = pairs;
        (pNextRaisedPetIndex, pCurrentPetType) = (
            pairs.GetIntValue(NextIndexKey, 1),
            pairs.GetIntValue(CurrentTypeKey, 1)
        );
        ZVDebug.Log("Next pet index is " + PetTexts.Write(pNextRaisedPetIndex));
        ZVDebug.Log("Curr pet type is " + PetTexts.Write(pCurrentPetType));
    }

    /// <summary>True if the answer comes later.</summary>
    private bool LoadPets()
    {
        pPendingMMOPetCheck = false;
        if (IsActivePetDataReady())
        {
            mLoadData = false;
            RaisedPetGetCallback(pCurrentPetType, RaisedPetData.pActivePets[pCurrentPetType], null);
            mIsUnselectedPetReady = true;
            return false;
        }
        if (UserInfo.pHasFailed)
        {
            mLoadData = false;
            mIsReady = mIsUnselectedPetReady = true;
            return false;
        }
        // mLoadData stays set here, so a later Update tries again.
        if (!UserInfo.pIsReady || mHasAskedForGlobals)
            return false;
        mLoadData = false;
        RaisedPetData.GetSelectedRaisedPet(true, RaisedPetGetCallback, null);
        PetRankData.InitAchievementInfo(null);
        RaisedPetData.GetUnselectedPetsByTypes(GetPetTypeIds(), (_, _, _) => mIsUnselectedPetReady = true, null);
        return true;
    }

    /// <summary>Hears which pets are selected; none also if nobody knows.</summary>
    public virtual void RaisedPetGetCallback(int ptype, List<RaisedPetData>? pdata, object? inUserData)
    {
        if (ptype > 0)
            pCurrentPetType = ptype;
        foreach (var pet in pdata ?? [])
            pet.DumpData();
        pCurPetData = RaisedPetData.GetCurrentInstance(pCurrentPetType);
        // Only a pet whose model will be created keeps the level waiting; OnPetReady then sets
        // mIsReady.
        if (
            pCurPetData is not { } current
            || IsInReadyStage(current)
            || !_CreateInstance
            || !IsPetInstanceAllowed(current)
        )
            mIsReady = true;
    }

    private bool IsInReadyStage(RaisedPetData pet) => m_SetReadyStage.Contains(pet.pStage);
}
