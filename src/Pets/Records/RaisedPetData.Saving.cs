namespace DEZidaz.Pet;

/// <summary>
/// Changes are only marked; the pets' manager has one record sent in each tick. A record is on its way once at a time, so nothing older
/// arrives after something newer. What the server hasn't confirmed waits on the device and is sent again, after pauses that grow.
/// </summary>
public partial class RaisedPetData
{
    // Seconds.
    private const float FirstPause = 5;
    private const float LongestPause = 120;

    private static bool mHasMarked;

    private readonly Queue<WaitingSave> mWaitingSaves = [];
    private bool mIsSending;
    private bool mIsKept;
    private int mFailures;
    private double mNotBefore;

    /// <summary>A save is without its answer.</summary>
    public static bool pSetRaisedPet { get; set; }

    /// <summary>How many are.</summary>
    public static int pSetRaisedPetCallback { get; set; }

    private bool pCanBeSent => mIsDirty && !mIsSending && Clock.Real >= mNotBefore;

    public static void ResolvePetArray(RaisedPetData[] parray, bool isactive)
    {
        foreach (var pet in parray)
            pet.ResolveLoadedData(isactive);
    }

    /// <summary>Works out what a record that has come says.</summary>
    public void ResolveLoadedData(bool isactive)
    {
        UnsentPets.PutBack(this);
        pIsActive = isactive;
        pRank = 1;
        PetNotes.Read(this, ServerTime.pCurrentTime);
        SetState(FindStateByName(GrowthState?.Name));
        if (pStage == RaisedPetStage.NONE)
            ZVDebug.LogError("pet state is bad = " + GrowthState?.Name);
    }

    public void SaveData()
    {
        if (pNoSave)
            ZVDebug.Log("Pet save disabled");
        else
        {
            mIsDirty = true;
            mIsKept = false;
            mHasMarked = true;
        }
    }

    /// <summary>What is marked is on the device before it is sent: a program that ends now loses nothing.</summary>
    public static void KeepMarked()
    {
        if (!mHasMarked)
            return;
        mHasMarked = false;
        foreach (var pet in pAll)
            if (pet is { mIsDirty: true, mIsKept: false })
                pet.Keep();
    }

    /// <summary>Sends at most one marked pet of a kind; those that were set free come last.</summary>
    public static void FlushSaveCache(int typeID)
    {
        if (!pActivePets.TryGetValue(typeID, out var pets))
            return;
        var marked = pets?.Find(pet => pet.pCanBeSent)
            ?? pReleasedPets.GetValueOrDefault(typeID)?.Find(pet => pet.pCanBeSent);
        marked?.SaveDataReal();
    }

    /// <summary>Sends all that is marked, of whatever kind: the child leaves.</summary>
    public static void FlushAll()
    {
        foreach (var pet in pAll.ToArray())
            if (pet.mIsDirty)
                pet.SaveDataReal();
    }

    public void SaveDataReal(
        RaisedPetSaveEventHandler? callback = null,
        CommonInventoryRequest[]? inInventoryRequest = null,
        bool savePetMeterAlone = false
    )
    {
        mIsDirty = false;
        if (pNoSave)
        {
            ZVDebug.Log("Pet save disabled");
            return;
        }
        // The server knows only pets that it has made.
        if (RaisedPetID < 1)
        {
            callback?.Invoke(new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Invalid });
            return;
        }
        if (mIsSending)
        {
            Keep();
            mWaitingSaves.Enqueue(new WaitingSave(callback, inInventoryRequest, savePetMeterAlone));
            return;
        }
        mRaisedPetSaveEventHandler = callback;
        SaveCoat();
        Keep();
        Send(inInventoryRequest, savePetMeterAlone);
    }

    /// <summary>The server keeps the stage by its name.</summary>
    public void SyncState()
    {
        if (
            pGrowStates.GetValueOrDefault(PetTypeID) is { } states
            && Array.FindLast(states, state => FindStateByName(state.Name) == pStage) is { } state
        )
            GrowthState = state;
        // The kinds may not be known yet.
        else if (FindStateByName(GrowthState?.Name) != pStage && pStage != RaisedPetStage.NONE)
            GrowthState = new RaisedPetGrowthState
            {
                Name = $"{pStage}",
                PetTypeID = PetTypeID,
                Order = (int)pStage,
            };
    }

    /// <summary>From now on the coat needn't be worked out again.</summary>
    public void OnImageSaved(bool success)
    {
        if (!success || pTextureGenerated || pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING)
            return;
        pTextureGenerated = true;
        SaveData();
    }

    public void SetPetEventHandler(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        pSetRaisedPet = --pSetRaisedPetCallback > 0;
        var response =
            inEvent == ServiceEvent.ERROR
                ? new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Failure }
                : inObject as SetRaisedPetResponse;
        if (response is not { RaisedPetSetResult: RaisedPetSetResult.Success })
            Log.Error("Raised Pet data set failed");
        var callback = mRaisedPetSaveEventHandler;
        mRaisedPetSaveEventHandler = null;
        if (callback != null)
            callback(response);
        else if (response is { RaisedPetSetResult: RaisedPetSetResult.InvalidPetName })
            Name = null;
    }

    private void Keep()
    {
        PetNotes.Write(this);
        SyncState();
        UnsentPets.Keep(this);
        mIsKept = true;
    }

    // The picture travels by itself.
    private void SaveCoat()
    {
        if (!pTextureUpdated)
            return;
        pTextureUpdated = false;
        ImagePosition ??= RaisedPetManager.TakeImagePosition();
        ZVDebug.Log("Saving texture to " + PetTexts.Write(ImagePosition.Value));
        ImageData.ImageData.Save(ImageData.ImageData.IMAGE_TYPE_RAISEDPET, ImagePosition.Value, pTexture);
        ImageData.ImageData.UpdateImages(ImageData.ImageData.IMAGE_TYPE_RAISEDPET, OnImageSaved);
    }

    private RaisedPetAttribute[]? ChangedAttributes() =>
        Attributes == null
            ? null
            : Array.FindAll(Attributes, attribute => mChangedAttributeNames.Contains(attribute.Key!));

    private void Send(CommonInventoryRequest[]? inventory, bool metersAlone)
    {
        var all = Attributes;
        var sent = mChangedAttributeNames.ToArray();
        Attributes = ChangedAttributes();
        DumpData();
        mIsSending = true;
        pSetRaisedPet = true;
        pSetRaisedPetCallback++;
        PetService.SetRaisedPet(
            this,
            inventory,
            (type, serviceEvent, progress, result, userData) =>
                Hear(sent, type, serviceEvent, progress, result, userData),
            metersAlone
        );
        Attributes = all;
        mChangedAttributeNames.Clear();
    }

    private void Hear(
        string[] sent,
        string type,
        ServiceEvent serviceEvent,
        float progress,
        object? result,
        object? userData
    )
    {
        if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        mIsSending = false;
        if (result is SetRaisedPetResponse { RaisedPetSetResult: RaisedPetSetResult.Success })
        {
            mFailures = 0;
            if (!mIsDirty && mWaitingSaves.Count == 0)
                UnsentPets.Forget(this);
        }
        else
        {
            mChangedAttributeNames.AddRange(sent);
            mNotBefore = Clock.Real + Math.Min(FirstPause * MathF.Pow(2, mFailures++), LongestPause);
            mIsDirty = true;
        }
        SetPetEventHandler(type, serviceEvent, progress, result, userData);
        if (!mIsSending && mWaitingSaves.TryDequeue(out var next))
            SaveDataReal(next.Callback, next.Inventory, next.MetersAlone);
    }

    /// <summary>Asked for while the record was on its way.</summary>
    private sealed record WaitingSave(
        RaisedPetSaveEventHandler? Callback,
        CommonInventoryRequest[]? Inventory,
        bool MetersAlone
    );
}
