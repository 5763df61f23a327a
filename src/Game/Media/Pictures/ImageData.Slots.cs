/*
 * Tracks which slots of each picture type are in use and mirrors that in the child's PairData.
 * Init creates the slot array and requests the record once; types that arrive earlier wait in
 * mImageTypesSlotDataLoadPending until OnSlotsLoaded passes them to ReadSlots. SetSlotState is the
 * one place that writes the stored list. Reset empties this state at logout, after which Init is
 * needed again before slots can be used.
 */
namespace DEZidaz.ImageData;

using System.Globalization;

/// <summary>Slots for the child's pictures. The server keeps a list of the used ones for each type: "0|3|12|".</summary>
public partial class ImageData
{
    public const char SLOT_SEPARATOR = '|';
    public const int PAIR_DATA_ID = 15742;

    private const int MostDrawings = 20;

    /// <summary>
    /// The array index is the slot number. A null element counts as FREE.
    /// </summary>
    private static readonly Dictionary<string, ImageDataInstance?[]> mImageTypeDataMap = [];
    private static readonly List<string> mImageTypesSlotDataLoadPending = [];
    /// <summary>
    /// Null before the record is loaded, after a failed load and after Reset; the stored list then
    /// reads as empty and changes to it aren't saved.
    /// </summary>
    private static PairData? mPairData;
    private static bool mIsPairDataLoading;

    static ImageData() =>
        Stage.Resetting += () =>
        {
            Reset();
            mImageSavedCallbackDict.Clear();
            mImageTypeOperationListenerMap.Clear();
        };

    /// <summary>Prepares the slots for a type. Their number is fixed by the first call.</summary>
    public static void Init(string imageType, int slotCount)
    {
        // TryAdd fails for a type that is already known, so repeated calls neither replace the
        // slots nor run Recover again. After a Reset, the next call does both.
        if (
            mImageTypeDataMap.TryAdd(imageType, new ImageDataInstance?[slotCount])
            && imageType is IMAGE_TYPE_RAISEDPET or IMAGE_TYPE_WUMBLE
        )
            Recover(imageType);
        if (imageType == IMAGE_TYPE_DRAWING)
            mImageTypeDataMap.TryAdd(IMAGE_TYPE_DRAWING_COLOR, new ImageDataInstance?[slotCount]);
        if (mPairData != null)
        {
            ReadSlots(imageType);
            return;
        }
        if (!mImageTypesSlotDataLoadPending.Contains(imageType))
            mImageTypesSlotDataLoadPending.Add(imageType);
        if (mIsPairDataLoading)
            return;
        // Set before the request, because OnSlotsLoaded drops a reply that comes while the flag is
        // false.
        mIsPairDataLoading = true;
        PairData.Load(PAIR_DATA_ID, OnSlotsLoaded, LoginManager.pChildID);
    }

    /// <summary>Called at logout.</summary>
    public static void Reset()
    {
        // Without its array, an instance that a running request still holds fails IsCurrent, so a
        // late reply can't change the next child's slots.
        mImageTypeDataMap.Clear();
        mImageTypesSlotDataLoadPending.Clear();
        mPairData = null;
        mIsPairDataLoading = false;
    }

    public static bool IsReady(string imageType) => mPairData != null && mImageTypeDataMap.ContainsKey(imageType);

    public static ImageDataInstance?[]? GetImageList(string imageType)
    {
        if (mImageTypeDataMap.TryGetValue(imageType, out var slots))
            return slots;
        ZVDebug.LogError($"Image array {imageType} not found ");
        return null;
    }

    /// <summary>
    /// Returns null for an unknown type, an index out of range and an empty slot alike. Methods
    /// that index the map directly, such as SetSlotState, throw for an unknown type.
    /// </summary>
    public static ImageDataInstance? GetImage(string imageType, int slot) =>
        mImageTypeDataMap.TryGetValue(imageType, out var slots) && slot >= 0 && slot < slots.Length
            ? slots[slot]
            : null;

    public static SlotState GetSlotState(string imageType, int slot) =>
        GetImage(imageType, slot)?.pSlotState ?? SlotState.FREE;

    /// <summary>True while a picture is being loaded, saved or deleted.</summary>
    public static bool IsBusy(string imageType, int slot) =>
        GetSlotState(imageType, slot) is SlotState.SAVE_PENDING or SlotState.DELETE_PENDING
        || GetImage(imageType, slot) is { pPendingRequests.Count: > 0 };

    /// <summary>True if a slot is empty and no picture is waiting on the device to be uploaded to it.</summary>
    public static bool IsFree(string imageType, int slot) =>
        GetSlotState(imageType, slot) is SlotState.FREE or SlotState.DELETE_PENDING
        && !UnsentPictures.Has(imageType, slot);

    public static void SetSlotState(string imageType, int slot, SlotState state)
    {
        var slots = mImageTypeDataMap[imageType];
        // "0|3|12|" is split into 0, 3, 12 and an empty last entry. Freeing slot 3 gives "0||12|";
        // using slot 5 instead drops the empty end and appends 5 and a new one, which gives
        // "0|3|12|5|".
        var entries = StoredEntries(imageType);
        var name = Text(slot);
        if (state == SlotState.FREE)
        {
            slots[slot] = null;
            // The entry is cleared, but its separator stays, so that later entries keep their positions.
            if (Array.IndexOf(entries, name) is >= 0 and var place)
                entries[place] = "";
        }
        else
        {
            (slots[slot] ??= new ImageDataInstance { mType = imageType, mSlotIndex = slot }).pSlotState = state;
            if (state == SlotState.USED && !entries.Contains(name))
                entries = [.. entries.SkipLast(1), name, ""];
        }
        // Pending states aren't stored, so the list changes only when an operation has settled.
        if (state is SlotState.FREE or SlotState.USED)
            mPairData?.SetValueAndSave(imageType, string.Join(SLOT_SEPARATOR, entries));
    }

    /// <summary>
    /// Needs pPreviousSlotState to have been set when the operation began. The stored list needs no
    /// undoing, as pending states never reach it.
    /// </summary>
    public static void RevertSlotStateToPrevious(string imageType, int slot)
    {
        if (GetImage(imageType, slot) is { } instance)
            instance.pSlotState = instance.pPreviousSlotState;
    }

    public static int GetSlotCountInState(string imageType, SlotState state) =>
        GetImageList(imageType)?.Count(slot => (slot?.pSlotState ?? SlotState.FREE) == state) ?? 0;

    public static int GetSavedImageCount(string imageType) =>
        GetSlotCountInState(imageType, SlotState.USED) + GetSlotCountInState(imageType, SlotState.SAVE_PENDING);

    /// <summary>Returns the first free slot, or the number of slots if all are full.</summary>
    public static int GetNextFreeSlotIndex(string imageType)
    {
        // The stored list is checked as well as the state, since it can name a slot that has no
        // instance yet. With slots 0 and 1 used the result is 2. Callers must compare the result
        // with the slot count before using it as an index.
        var slots = mImageTypeDataMap[imageType];
        var used = StoredEntries(imageType);
        var free = 0;
        for (; free < slots.Length; free++)
            if (GetSlotState(imageType, free) == SlotState.FREE && !used.Contains(Text(free)))
                break;
        return free;
    }

    /// <summary>Returns a slot by the order in which they were filled, with running saves at the end; -1 if there is none.</summary>
    public static int GetSlotIndexFromSequentialIndex(string imageType, int index) =>
        Sequence(imageType).Skip(Math.Max(index, 0)).DefaultIfEmpty(-1).First();

    /// <summary>
    /// Gives -1 for a slot that is neither stored nor being saved.
    /// </summary>
    public static int GetSequentialIndexFromSlotIndex(string imageType, int slot) => Sequence(imageType).IndexOf(slot);

    public static int GetMaxDrawings() => MostDrawings;

    public static int GetMaxPhotos() => MostDrawings;

    public static string GetImageName(string imageType, int slot) => $"{imageType}/{slot}";

    public static int GetIndexFromImageName(string name)
    {
        // Reverses GetImageName: a name ending in "/12" gives 12. Text after the slash that isn't
        // a number throws, while a name without a slash is logged and gives 0, which is also a
        // valid slot.
        if (name.IndexOf('/') is >= 0 and var place)
            return int.Parse(name[(place + 1)..], CultureInfo.InvariantCulture);
        ZVDebug.LogError("Wrong string for image index");
        return 0;
    }

    public static ImageDataInstance? FindImage(ImageDataInstance?[] slots, string url) =>
        Array.Find(slots, slot => slot != null && slot.ImageURL == url);

    public static string?[] GetObjectNamesInPhoto(ImageDataInstance instance) =>
        [.. (instance.Decal ?? []).Select(decal => decal.Name)];

    private static string Text(int slot) => slot.ToString(CultureInfo.InvariantCulture);

    private static void OnSlotsLoaded(PairData? data, object? userData)
    {
        // Another child may be playing by now. After a failure, the next screen requests the record again.
        if (!mIsPairDataLoading || (string?)userData != LoginManager.pChildID)
            return;
        // Assigned before ReadSlots, which takes the list from it. After a failure the waiting
        // types stay pending, so the next successful load covers them too.
        mPairData = data;
        mIsPairDataLoading = false;
        if (data == null)
            return;
        foreach (var type in mImageTypesSlotDataLoadPending)
            ReadSlots(type);
        mImageTypesSlotDataLoadPending.Clear();
    }

    private static void ReadSlots(string imageType)
    {
        var slots = mImageTypeDataMap[imageType];
        // Cleared entries fail to parse and are skipped, as are numbers outside the array. An
        // instance that already exists is kept, with any operation running on it.
        foreach (var entry in StoredEntries(imageType))
            if (int.TryParse(entry, CultureInfo.InvariantCulture, out var slot) && slot >= 0 && slot < slots.Length)
                slots[slot] ??= new ImageDataInstance
                {
                    mType = imageType,
                    mSlotIndex = slot,
                    pSlotState = SlotState.USED,
                    pPreviousSlotState = SlotState.USED,
                };
        foreach (var (slot, record, picture) in UnsentPictures.Read(imageType, slots.Length))
        {
            var instance = slots[slot] ??= new ImageDataInstance { mType = imageType, mSlotIndex = slot };
            // The picture may already be on its way.
            if (instance.mIsLoaded || IsBusy(imageType, slot))
                continue;
            // SaveImage builds the record it sends from the instance, so the stored details must
            // be copied in first.
            instance.Copy(record);
            SaveImage(imageType, slot, picture, null);
        }
    }

    // The last entry is always empty, since the list ends with a separator.
    private static string[] StoredEntries(string imageType) =>
        (mPairData?.GetStringValue(imageType, "") ?? "").Split(SLOT_SEPARATOR);

    /// <summary>
    /// For "0||12|" with slot 5 being saved, the result is 0, 12, 5. An entry that isn't a number
    /// becomes -1, which keeps the positions of those after it.
    /// </summary>
    private static List<int> Sequence(string imageType)
    {
        var saved = StoredEntries(imageType)
            .Where(entry => entry.Length > 0)
            .Select(entry => int.TryParse(entry, CultureInfo.InvariantCulture, out var slot) ? slot : -1);
        var pending = mImageTypeDataMap[imageType]
            .Where(slot => slot is { pSlotState: SlotState.SAVE_PENDING })
            .Select(slot => slot!.mSlotIndex);
        return [.. saved, .. pending];
    }
}
