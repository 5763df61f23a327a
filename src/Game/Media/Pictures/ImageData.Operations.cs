/*
 * Runs loads, saves and deletions against the server and answers callers through callbacks. Each
 * operation puts an ImageUserData into the pPendingRequests of the slot's ImageDataInstance and
 * starts a request. The reply handlers (OnRecord, OnDownloaded, OnSaved, OnDeleted) update slot
 * state and cache first, and then call Answer, which empties the list and gives the same result to
 * all who wait and to the listeners of the type. Since Reset drops the slots at logout, handlers
 * use IsCurrent to recognise replies for an instance that is no longer in its slot.
 */
namespace DEZidaz.ImageData;

/// <summary>Loading, saving and deleting pictures: one operation at a time for each slot, with one result for all who wait.</summary>
public partial class ImageData
{
    /// <summary>
    /// Listeners for a whole type, told about results for any of its slots. They survive the Reset
    /// at logout; only the Stage.Resetting handler clears them.
    /// </summary>
    private static readonly Dictionary<string, List<Action<ImageResult>>> mImageTypeOperationListenerMap = [];

    public static void AddImageOperationListener(string imageType, Action<ImageResult> listener)
    {
        if (!mImageTypeOperationListenerMap.TryGetValue(imageType, out var listeners))
            mImageTypeOperationListenerMap[imageType] = listeners = [];
        listeners.Add(listener);
    }

    public static void RemoveImageOperationListener(string imageType, Action<ImageResult> listener)
    {
        if (mImageTypeOperationListenerMap.TryGetValue(imageType, out var listeners))
            listeners.Remove(listener);
    }

    public static void TriggerImageOperationListener(string imageType, List<ImageUserData> requests, ImageResult result)
    {
        // The list is copied and emptied before any callback runs, because a callback may start a
        // new operation on the same slot. A queued deletion, for instance, calls DeleteImage
        // again; if its own request were still listed, it would just queue itself once more.
        var waiting = requests.ToArray();
        requests.Clear();
        foreach (var request in waiting)
            request.pOnImageProcessed?.Invoke(result);
        // A copy, so that a listener can add or remove listeners while it is being called.
        foreach (var listener in mImageTypeOperationListenerMap.GetValueOrDefault(imageType)?.ToArray() ?? [])
            listener(result);
    }

    /// <summary>
    /// Wraps the request in a list of its own, so the requests that wait on the slot are left
    /// alone.
    /// </summary>
    public static void TriggerImageOperationListener(string imageType, ImageUserData request, ImageResult result) =>
        TriggerImageOperationListener(imageType, [request], result);

    public static void LoadImage(string imageType, int slot, Action<ImageResult>? callback) =>
        LoadImage(imageType, slot, false, callback);

    public static void LoadThumbnail(string imageType, int slot, Action<ImageResult>? callback) =>
        LoadImage(imageType, slot, true, callback);

    public static void LoadImage(string imageType, int slot, bool thumbnail, Action<ImageResult>? callback)
    {
        var request = new ImageUserData
        {
            _Type = imageType,
            _Index = slot,
            pIsThumbnail = thumbnail,
            pOnImageProcessed = callback,
        };
        if (GetImage(imageType, slot) is not { } instance)
        {
            TriggerImageOperationListener(
                imageType,
                request,
                new ImageResult(ImageOperationType.LOAD, imageType, slot)
            );
            return;
        }
        // During a save the picture is still in memory, and mIconTexture holds it until OnSaved
        // clears it. The load is answered from there, because server and cache may still have the
        // previous picture.
        if (instance.pSlotState == SlotState.SAVE_PENDING && instance.mIconTexture.OrNull() is { } saving)
        {
            // Only this request is answered; the one that saves the picture keeps waiting.
            TriggerImageOperationListener(
                imageType,
                request,
                new ImageResult(ImageOperationType.LOAD, imageType, slot, thumbnail ? CreateThumbnail(saving) : saving)
            );
            return;
        }
        // Must be listed before anything is started, since the reply handlers ignore a request
        // that is no longer in the list. With the metadata known, only the first request
        // downloads: a second load makes the count 2, looks in the cache and otherwise waits for
        // the first one's answer.
        instance.pPendingRequests.Add(request);
        if (!instance.pIsMetadataLoaded)
            ImageService.GetImageData(
                imageType,
                slot,
                Reply<ImageData>.Then((record, hasFailed) => OnRecord(instance, request, record, hasFailed)),
                null
            );
        else
            Fetch(instance, request, isFirst: instance.pPendingRequests.Count == 1);
    }

    public static void SaveImage(string imageType, int slot, Texture texture, Action<ImageResult>? callback)
    {
        var request = new ImageUserData
        {
            _Type = imageType,
            _Index = slot,
            pOnImageProcessed = callback,
        };
        var instance = mImageTypeDataMap[imageType][slot] ??= new ImageDataInstance
        {
            mType = imageType,
            mSlotIndex = slot,
        };
        var record = new ImageData();
        record.CopyData(instance);
        var picture = texture.EncodePng();
        // Stored on the device before the check for waiting requests, so that even a picture that
        // is turned away below isn't lost.
        var unsentName = UnsentPictures.Keep(imageType, slot, record, picture);
        // Any waiting request blocks the save, a load as well as another save. Only the caller is
        // told, not the listeners of the type.
        if (instance.pPendingRequests.Count > 0)
        {
            // The picture stays on the device, even after an earlier one has been uploaded.
            instance.mUnsentName = "";
            callback?.Invoke(
                new ImageResult(
                    ImageOperationType.SAVE,
                    imageType,
                    slot,
                    "There is already a pending save operation on this slot"
                )
            );
            return;
        }
        instance.pPendingRequests.Add(request);
        // The known URL belongs to the previous picture. Until OnRecordAfterSave has copied the
        // new record, a load has to ask the server for it.
        instance.pIsMetadataLoaded = false;
        instance.mIconTexture = texture;
        // Must precede SetSlotState, or a failed save would revert to SAVE_PENDING instead of the
        // state before it.
        instance.pPreviousSlotState = instance.pSlotState;
        instance.mUnsentName = unsentName;
        instance.mUnsentPicture = picture;
        // Numbers the saves of this instance. If save 1 has ended and save 2 begins before the
        // record of save 1 arrives, OnRecordAfterSave compares 1 with 2 and drops that record.
        instance.mSaves++;
        SetSlotState(imageType, slot, SlotState.SAVE_PENDING);
        ImageService.SetImageData(
            imageType,
            slot,
            picture,
            record,
            Reply<bool>.Then((isSaved, hasFailed) => OnSaved(instance, isSaved, hasFailed)),
            null
        );
    }

    public static void DeleteImage(string imageType, int slot, Action<ImageResult>? callback)
    {
        // Comes first, even for an empty slot; otherwise a picture still waiting on the device
        // would be uploaded later and undo the deletion.
        UnsentPictures.Forget(imageType, slot);
        if (GetImage(imageType, slot) is not { } instance || instance.pSlotState == SlotState.FREE)
        {
            callback?.Invoke(new ImageResult(ImageOperationType.DELETE, imageType, slot));
            return;
        }
        // The queued callback ignores the result it is given and calls DeleteImage again, so the
        // deletion follows whether the running operation succeeds or fails.
        if (instance.pPendingRequests.Count > 0)
        {
            // The running operation ends first.
            instance.pPendingRequests.Add(
                new ImageUserData
                {
                    _Type = imageType,
                    _Index = slot,
                    pOnImageProcessed = _ => DeleteImage(imageType, slot, callback),
                }
            );
            return;
        }
        instance.pPendingRequests.Add(
            new ImageUserData
            {
                _Type = imageType,
                _Index = slot,
                pOnImageProcessed = callback,
            }
        );
        instance.pPreviousSlotState = instance.pSlotState;
        SetSlotState(imageType, slot, SlotState.DELETE_PENDING);
        ImageService.DeleteImageData(
            imageType,
            slot,
            Reply<bool>.Then(isDeleted => OnDeleted(instance, isDeleted)),
            null
        );
    }

    private static void Answer(ImageDataInstance instance, ImageResult result) =>
        TriggerImageOperationListener(instance.mType, instance.pPendingRequests, result);

    // False after a logout, when the slots are those of another child.
    private static bool IsCurrent(ImageDataInstance instance) =>
        GetImage(instance.mType, instance.mSlotIndex) == instance;

    private static void OnRecord(ImageDataInstance instance, ImageUserData request, ImageData? record, bool hasFailed)
    {
        // Another load may have answered the request, and a save that has begun since must continue.
        if (!IsCurrent(instance) || !instance.pPendingRequests.Contains(request))
            return;
        var type = instance.mType;
        var slot = instance.mSlotIndex;
        if (hasFailed)
        {
            Answer(
                instance,
                new ImageResult(ImageOperationType.LOAD, type, slot, "Failed to load image from the server")
            );
        }
        else if (record != null)
        {
            // The metadata must be copied before Fetch, which takes the URL and the name of the
            // cache file from it.
            CopyImageMetadata(type, slot, record);
            SetSlotState(type, slot, SlotState.USED);
            Fetch(instance, request, isFirst: true);
        }
        else
        {
            // This takes the instance out of its slot and clears its entry in the stored list. The
            // waiting requests are still reached, because Answer works on the instance itself.
            SetSlotState(type, slot, SlotState.FREE);
            Answer(instance, new ImageResult(ImageOperationType.LOAD, type, slot));
        }
    }

    private static void CopyImageMetadata(string imageType, int slot, ImageData record)
    {
        var instance = mImageTypeDataMap[imageType][slot] ??= new ImageDataInstance
        {
            mType = imageType,
            mSlotIndex = slot,
        };
        instance.Copy(record);
        instance.pIsMetadataLoaded = true;
    }

    private static void Fetch(ImageDataInstance instance, ImageUserData request, bool isFirst)
    {
        // The file name contains the stamp from the URL, so a picture cached under an older URL
        // isn't found here and the current one is downloaded.
        if (
            GetCachedImage(
                GetImageFilename(instance.mType, instance.mSlotIndex, instance.ImageURL),
                request.pIsThumbnail
            ) is
            { } cached
        )
        {
            Answer(instance, new ImageResult(ImageOperationType.LOAD, instance.mType, instance.mSlotIndex, cached));
            return;
        }
        if (!isFirst)
            return;
        DeleteCachedImage(instance.mType, instance.mSlotIndex);
        // Remembered with the request, so that the cache file is named after the URL that was
        // really downloaded, even if the instance gets a new one meanwhile.
        request.pURL = instance.ImageURL;
        ResourceManager.Load(instance.ImageURL, Loaded<Texture>.Then(image => OnDownloaded(instance, request, image)));
    }

    private static void OnDownloaded(ImageDataInstance instance, ImageUserData request, Texture? image)
    {
        // The request may have been answered already, for example from the cache by a later load,
        // and must not be answered twice.
        if (!instance.pPendingRequests.Contains(request))
            return;
        var type = instance.mType;
        var slot = instance.mSlotIndex;
        if (image == null)
        {
            Answer(
                instance,
                new ImageResult(ImageOperationType.LOAD, type, slot, "Could not load image from " + request.pURL)
            );
            return;
        }
        // Both sizes are cached whichever was asked for, so a later load of the other size needs
        // no download.
        var thumbnail = CreateThumbnail(image);
        CacheImage(GetImageFilename(type, slot, request.pURL), image, thumbnail);
        Answer(
            instance,
            new ImageResult(ImageOperationType.LOAD, type, slot, request.pIsThumbnail ? thumbnail : image)
        );
        // The thumbnail is cached on the device now, so the full picture can be released unless the caller has asked for it.
        if (request.pIsThumbnail)
            ResourceManager.Unload(request.pURL);
    }

    private static void OnSaved(ImageDataInstance instance, bool isSaved, bool hasFailed)
    {
        // After a logout, the picture can't be added to its child's list. It is uploaded again when the child is back.
        if (!IsCurrent(instance))
            return;
        // Any reply from the server settles the upload, even a refusal. Only a request that failed
        // leaves the picture on the device for another attempt.
        if (!hasFailed)
            UnsentPictures.Forget(instance.mUnsentName);
        var type = instance.mType;
        var slot = instance.mSlotIndex;
        // Both are moved into locals and the fields cleared before Answer, because a callback may
        // start the next save, which fills the same fields.
        var texture = instance.mIconTexture!;
        var picture = instance.mUnsentPicture;
        instance.mIconTexture = null;
        instance.mUnsentPicture = [];
        if (!isSaved)
        {
            RevertSlotStateToPrevious(type, slot);
            Answer(instance, new ImageResult(ImageOperationType.SAVE, type, slot, "Image Save failed"));
            return;
        }
        // Old files must go before the new one is written, since both match the same type and slot
        // prefix. The new URL isn't known yet, so the file gets the pending name until the record
        // arrives.
        DeleteCachedImage(type, slot);
        CacheImage(GetImageFilename(type, slot, null), picture, CreateThumbnail(texture));
        SetSlotState(type, slot, SlotState.USED);
        var save = instance.mSaves;
        ImageService.GetImageData(
            type,
            slot,
            Reply<ImageData>.Then(record => OnRecordAfterSave(instance, save, record)),
            null
        );
        Answer(instance, new ImageResult(ImageOperationType.SAVE, type, slot));
    }

    private static void OnRecordAfterSave(ImageDataInstance instance, int save, ImageData? record)
    {
        if (record == null || save != instance.mSaves || !IsCurrent(instance))
            return;
        CopyImageMetadata(instance.mType, instance.mSlotIndex, record);
        // From now on Fetch looks for the name with the new stamp. Renaming the pending file lets
        // the next load find it without a download.
        RenameTimeStampPendingImage(instance.mType, instance.mSlotIndex, GetTimeStampFromURL(record.ImageURL));
    }

    private static void OnDeleted(ImageDataInstance instance, bool isDeleted)
    {
        if (!IsCurrent(instance))
            return;
        var type = instance.mType;
        var slot = instance.mSlotIndex;
        if (!isDeleted)
        {
            RevertSlotStateToPrevious(type, slot);
            Answer(instance, new ImageResult(ImageOperationType.DELETE, type, slot, "Image Delete failed"));
            return;
        }
        DeleteCachedImage(type, slot);
        // The slot is free before Answer runs, so a callback can save a new picture to it straight
        // away.
        SetSlotState(type, slot, SlotState.FREE);
        Answer(instance, new ImageResult(ImageOperationType.DELETE, type, slot));
    }
}
