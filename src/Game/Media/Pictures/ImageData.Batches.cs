/*
 * Moves pictures between the server and the slots in memory. Load fetches a record, then its
 * texture, and reports through OnReady of the slot's ImageDataInstance. Save and SetImage mark
 * changes with mIsDirty; UpdateImages sends what is marked, and OnBatchSaved handles the reply to
 * each upload. A picture is put into UnsentPictures before its upload, so that Recover can send it
 * again later if it never arrived. Init must have created the slots of a type first, because the
 * map is indexed directly.
 */
namespace DEZidaz.ImageData;

/// <summary>Pictures that are delivered to a scene object by a message, and uploads of all marked slots of a type in a batch.</summary>
public partial class ImageData
{
    private static readonly Dictionary<string, ImageSavedCallback> mImageSavedCallbackDict = [];

    public static void Load(string imageType, int slot, SceneObject? listener) =>
        Load(imageType, slot, listener, "OnImageLoaded");

    /// <summary>
    /// Loads a picture. The message contains the slot, without a texture after a failure, and goes to the latest listener.
    /// </summary>
    public static void Load(string imageType, int slot, SceneObject? listener, string message)
    {
        var instance = mImageTypeDataMap[imageType][slot] ??= new ImageDataInstance();
        instance.mMsgObject = listener;
        if (instance.mIsDownLoading)
            return;
        instance.mReadyMsg = message;
        // A loaded slot is answered within this call, with no request to the server.
        if (instance.mIsLoaded)
        {
            instance.OnReady();
            return;
        }
        instance.mIconTexture = null;
        instance.mType = imageType;
        instance.mSlotIndex = slot;
        instance.mDeleteMe = false;
        instance.mIsDirty = false;
        instance.mIsDownLoading = true;
        ImageService.GetImageData(
            imageType,
            slot,
            Reply<ImageData>.Then((record, hasFailed) => OnRecordForMessage(instance, record, hasFailed)),
            null
        );
    }

    /// <summary>Marks a picture for the next batch. Without a texture, the slot's picture is deleted.</summary>
    public static void Save(string imageType, int slot, Texture? texture)
    {
        var slots = mImageTypeDataMap[imageType];
        // A slot without an instance has nothing to put into a batch, so its deletion is sent at
        // once. The placeholder has mIsLoaded set, which lets a later Load answer without asking
        // the server.
        if (slots[slot] == null && texture == null)
        {
            ImageService.DeleteImageData(imageType, slot, null, null);
            slots[slot] = new ImageDataInstance
            {
                mType = imageType,
                mSlotIndex = slot,
                mIsLoaded = true,
            };
            return;
        }
        var instance = slots[slot] ??= new ImageDataInstance();
        instance.mType = imageType;
        instance.mSlotIndex = slot;
        instance.mIsLoaded = true;
        instance.mIsDirty = true;
        // Must be worked out before the next line replaces mIconTexture: a picture in memory and a
        // null texture give true, a new texture gives false.
        instance.mDeleteMe = texture == null && instance.mIconTexture != null;
        instance.mIconTexture = texture;
    }

    /// <summary>Stores a record that the server has sent.</summary>
    public static void SetImage(string imageType, int slot, ImageData record)
    {
        var instance = new ImageDataInstance();
        instance.Copy(record);
        SetImage(imageType, slot, instance);
        // The called overload sets mIsDirty. Without this reset, the next batch would send the
        // server its own picture back.
        instance.mIsDirty = false;
    }

    /// <summary>Marks a prepared picture for the next batch. Without one, the slot's picture is deleted.</summary>
    public static void SetImage(string imageType, int slot, ImageDataInstance? instance)
    {
        // Noted before the next line replaces null, after which a deletion could no longer be told
        // from a picture.
        var isDeletion = instance == null;
        instance ??= new ImageDataInstance();
        if (instance.mIconTexture != null)
            instance.mIconTexture.Name = GetImageName(imageType, slot);
        instance.mType = imageType;
        instance.mSlotIndex = slot;
        instance.mDeleteMe = isDeletion;
        instance.mIsDirty = true;
        instance.mIsLoaded = !isDeletion;
        // The new instance displaces the old one, so replies that still belong to the old one no
        // longer pass IsCurrent.
        mImageTypeDataMap[imageType][slot] = instance;
    }

    public static void UpdateImages(string imageType) => UpdateImages(mImageTypeDataMap[imageType], imageType);

    public static void UpdateImages(string imageType, OnImageSaved? callback)
    {
        // A fresh counter for each call keeps late replies of an earlier batch, which hold their
        // own ImageSavedCallback, out of this result.
        mImageSavedCallbackDict[imageType] = new ImageSavedCallback { OnSaveCallback = callback };
        UpdateImages(imageType);
    }

    /// <summary>Uploads all marked slots. If that fails for a slot, it is marked again.</summary>
    public static void UpdateImages(ImageDataInstance?[] slots, string imageType)
    {
        var batch = mImageSavedCallbackDict.GetValueOrDefault(imageType);
        foreach (var instance in slots)
        {
            if (instance is not { mIsDirty: true })
                continue;
            instance.mIsLoaded = true;
            // Cleared before sending, so that a Save during the upload sets it again and
            // OnBatchSaved can notice the newer picture.
            instance.mIsDirty = false;
            if (instance.mDeleteMe)
            {
                UnsentPictures.Forget(instance.mType, instance.mSlotIndex);
                ImageService.DeleteImageData(
                    instance.mType,
                    instance.mSlotIndex,
                    Reply<bool>.Then(isDone =>
                    {
                        // After a failure mDeleteMe stays true, so the next UpdateImages repeats
                        // the deletion.
                        if (isDone)
                            instance.mDeleteMe = false;
                        else
                            instance.mIsDirty = true;
                    }),
                    null
                );
            }
            else if (instance.mIconTexture != null)
            {
                var record = new ImageData();
                record.CopyData(instance);
                var picture = instance.mIconTexture.EncodePng();
                // Done even while an earlier upload is running, so the newest picture is on the
                // device while it waits for its turn.
                instance.mUnsentName = UnsentPictures.Keep(instance.mType, instance.mSlotIndex, record, picture);
                if (instance.mIsSending)
                {
                    // It is sent when the previous upload has ended.
                    instance.mIsDirty = true;
                    continue;
                }
                instance.mIsSending = true;
                // Raised before the request, because each reply lowers it and reaching 0 reports
                // the batch. Deletions aren't counted.
                if (batch != null)
                    batch.TotalSavingCount++;
                ImageService.SetImageData(
                    instance.mType,
                    instance.mSlotIndex,
                    picture,
                    record,
                    Reply<bool>.Then(isDone => OnBatchSaved(instance, batch, isDone)),
                    null
                );
            }
        }
    }

    /// <summary>Restores the pictures that earlier uploads haven't delivered, and uploads them again.</summary>
    private static void Recover(string imageType)
    {
        foreach (var (slot, _, picture) in UnsentPictures.Read(imageType, mImageTypeDataMap[imageType].Length))
            Save(imageType, slot, picture);
        UpdateImages(imageType);
    }

    private static void OnRecordForMessage(ImageDataInstance instance, ImageData? record, bool hasFailed)
    {
        if (record is { ImageURL: { Length: > 0 } url })
        {
            instance.Copy(record);
            instance.pIsMetadataLoaded = true;
            ResourceManager.Load(
                url,
                Loaded<Texture>.Then(picture => OnTextureReady(instance, picture)),
                inDontDestroy: true
            );
            return;
        }
        instance.OnReady();
        // After a failed request, the next call sends it again.
        if (hasFailed)
            instance.mIsLoaded = false;
    }

    private static void OnTextureReady(ImageDataInstance instance, Texture? picture)
    {
        instance.mIconTexture = picture;
        if (picture != null)
            picture.Name = GetImageName(instance.mType, instance.mSlotIndex);
        instance.OnReady();
    }

    private static void OnBatchSaved(ImageDataInstance instance, ImageSavedCallback? batch, bool isDone)
    {
        instance.mIsSending = false;
        // Read before a failure sets the same flag. Only a change made during the upload starts
        // another upload at once; a plain failure waits for the next UpdateImages, as it could
        // otherwise repeat itself without end.
        var hasChanged = instance.mIsDirty;
        if (!isDone)
            instance.mIsDirty = true;
        else if (!hasChanged && IsCurrent(instance))
            UnsentPictures.Forget(instance.mUnsentName);
        if (batch != null)
        {
            // One failure settles the result: with three uploads counted and the replies true,
            // false, true, the count goes 2, 1, 0 and the callback runs with false.
            batch.AllImagesSaved &= isDone;
            if (--batch.TotalSavingCount == 0)
                batch.OnSaveCallback?.Invoke(batch.AllImagesSaved);
        }
        // Sends the picture that mIsSending had held back. The flag has to be cleared by now, or
        // UpdateImages would hold it back again.
        if (hasChanged && IsCurrent(instance))
            UpdateImages(instance.mType);
    }
}
