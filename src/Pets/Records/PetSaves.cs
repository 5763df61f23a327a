namespace DEZidaz.Pet;

/// <summary>
/// Save queue of a pet's record. Changes only mark the record as dirty; the pet manager then sends one record per tick.
/// Each record has a single request in flight, so that saves arrive in order. Unconfirmed saves are kept on the device
/// and retried with exponential back-off.
/// </summary>
internal sealed class PetSaves(RaisedPetData pet)
{
    private static bool mHasMarked;

    private readonly Queue<Wish> mWishes = [];
    private bool mIsSending;
    private bool mIsKept;
    private int mFailures;
    private double mNotBefore;

    static PetSaves() => Stage.Resetting += () => Unanswered = 0;

    /// <summary>Number of unconfirmed saves, for all pets.</summary>
    public static int Unanswered { get; private set; }

    /// <summary>Callback of the save in flight.</summary>
    public RaisedPetSaveEventHandler? Listener { get; private set; }

    private bool IsDue => pet.mIsDirty && !mIsSending && Clock.Real >= mNotBefore;

    public void Mark()
    {
        pet.mIsDirty = true;
        mIsKept = false;
        mHasMarked = true;
    }

    /// <summary>
    /// Stores all dirty records on the device before they are sent, so that nothing is lost if the game quits now.
    /// </summary>
    public static void KeepMarked()
    {
        if (!mHasMarked)
            return;
        mHasMarked = false;
        foreach (var pet in OwnPets.All)
            if (pet is { mIsDirty: true, Saves.mIsKept: false })
                pet.Saves.Keep();
    }

    /// <summary>Sends at most one dirty record of a type; released pets come last.</summary>
    public static void SendNext(int kind)
    {
        if (!OwnPets.Active.TryGetValue(kind, out var pets))
            return;
        var marked = pets?.Find(pet => pet.Saves.IsDue)
            ?? OwnPets.Released.GetValueOrDefault(kind)?.Find(pet => pet.Saves.IsDue);
        marked?.SaveDataReal();
    }

    /// <summary>Sends all dirty records of any type, such as at logout.</summary>
    public static void SendAll()
    {
        foreach (var pet in OwnPets.All.ToArray())
            if (pet.mIsDirty)
                pet.SaveDataReal();
    }

    public void Send(RaisedPetSaveEventHandler? listener, CommonInventoryRequest[]? inventory, bool metersAlone)
    {
        pet.mIsDirty = false;
        if (pet.pNoSave)
        {
            ZVDebug.Log("Pet save disabled");
            return;
        }
        // The server only knows pets that it has created itself.
        if (pet.RaisedPetID < 1)
        {
            listener?.Invoke(new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Invalid });
            return;
        }
        if (mIsSending)
        {
            Keep();
            mWishes.Enqueue(new Wish(listener, inventory, metersAlone));
            return;
        }
        Listener = listener;
        SaveCoat();
        Keep();
        Send(inventory, metersAlone);
    }

    /// <summary>Runs the callback of a save. If the server has rejected the name, it is cleared.</summary>
    public void Tell(SetRaisedPetResponse? response)
    {
        Unanswered--;
        if (response is not { RaisedPetSetResult: RaisedPetSetResult.Success })
            Log.Error("Raised Pet data set failed");
        var listener = Listener;
        Listener = null;
        if (listener != null)
            listener(response);
        else if (response is { RaisedPetSetResult: RaisedPetSetResult.InvalidPetName })
            pet.Name = null;
    }

    /// <summary>Null if the record has no attributes.</summary>
    public RaisedPetAttribute[]? FindChangedAttributes() =>
        pet.Attributes == null
            ? null
            : Array.FindAll(pet.Attributes, attribute => pet.mChangedAttributeNames.Contains(attribute.Key!));

    private void Keep()
    {
        PetNotes.Write(pet);
        pet.SyncState();
        UnsentPets.Keep(pet);
        mIsKept = true;
    }

    // Saves the coat's texture, which isn't part of the record.
    private void SaveCoat()
    {
        if (!pet.pTextureUpdated)
            return;
        pet.pTextureUpdated = false;
        var slot = pet.ImagePosition ??= RaisedPetManager.TakeImagePosition();
        ZVDebug.Log("Saving texture to " + PetTexts.Write(slot));
        ImageData.ImageData.Save(ImageData.ImageData.IMAGE_TYPE_RAISEDPET, slot, pet.pTexture);
        ImageData.ImageData.UpdateImages(ImageData.ImageData.IMAGE_TYPE_RAISEDPET, pet.OnImageSaved);
    }

    private void Send(CommonInventoryRequest[]? inventory, bool metersAlone)
    {
        var all = pet.Attributes;
        var sent = pet.mChangedAttributeNames.ToArray();
        pet.Attributes = FindChangedAttributes();
        pet.DumpData();
        mIsSending = true;
        Unanswered++;
        PetService.SetRaisedPet(
            pet,
            inventory,
            Reply<SetRaisedPetResponse>.Then(
                (response, hasFailed) =>
                    Hear(
                        sent,
                        hasFailed
                            ? new SetRaisedPetResponse { RaisedPetSetResult = RaisedPetSetResult.Failure }
                            : response
                    )
            ),
            metersAlone
        );
        pet.Attributes = all;
        pet.mChangedAttributeNames.Clear();
    }

    private void Hear(string[] sent, SetRaisedPetResponse? response)
    {
        mIsSending = false;
        if (response is { RaisedPetSetResult: RaisedPetSetResult.Success })
        {
            mFailures = 0;
            if (!pet.mIsDirty && mWishes.Count == 0)
                UnsentPets.Forget(pet);
        }
        else
        {
            pet.mChangedAttributeNames.AddRange(sent);
            mNotBefore = Clock.Real + Retry.PauseAfter(mFailures++);
            pet.mIsDirty = true;
        }
        pet.SetPetEventHandler(response);
        if (!mIsSending && mWishes.TryDequeue(out var next))
            Send(next.Listener, next.Inventory, next.MetersAlone);
    }

    /// <summary>A save requested while another one was in flight.</summary>
    private sealed record Wish(
        RaisedPetSaveEventHandler? Listener,
        CommonInventoryRequest[]? Inventory,
        bool MetersAlone
    );
}
