namespace DEZidaz.Room;

using System.Collections;

/// <summary>
/// Layout of one room, with the changes since the last save. Changes made while a save is running are queued until it ends.
/// </summary>
public class UserItemPositionListData(string roomID)
{
    /// <summary>Delay before a failed save is repeated, in seconds.</summary>
    private const float SaveAgain = 5;

    /// <summary>ID that the server returns for a default item that it has left out, since the child still owns one.</summary>
    private const int NotThere = 0;

    // Shared by all rooms and visits: a save without an answer is repeated before anything is read.
    private static OwnershipChanges mChanges = new();

    // Number of running saves in all rooms. While there are any, a layout from the server may be out of date.
    private static int mSavesUnderWay;

    public readonly string mRoomID = roomID;

    /// <summary>Entries that the server has confirmed; null until the layout has been read.</summary>
    public List<UserItemPosition>? mList;
    public readonly List<UserItemPositionSetRequest> mCreateObjectList = [];
    public readonly List<UserItemPositionSetRequest> mUpdateObjectList = [];
    public readonly List<UserItemPosition> mRemoveObjectList = [];
    public bool mIsSortingNeeded = true;
    public UserItemPositionEventHandler? mEventDelegate;

    private readonly List<Action> mLater = [];
    private UserItemPositionEventHandler? mNextDelegate;
    private bool mIsSaving;

    static UserItemPositionListData() =>
        Stage.Resetting += () =>
        {
            mChanges = new OwnershipChanges();
            mSavesUnderWay = 0;
            Refused = null;
        };

    /// <summary>Raised with the room's ID when the server has rejected a save, so the layout must be read again.</summary>
    public static event Action<string>? Refused;

    public void Init(string userID, UserItemPositionEventHandler? callback)
    {
        mEventDelegate = callback;
        mChanges.SendAgain();
        OwnershipCalls.Run(
            reply =>
            {
                UserItemPositionService.Get(userID, mRoomID, reply, null);
                return true;
            },
            Reply<UserItemPositionList>.Then(loaded =>
            {
                // An unreadable layout mustn't count as an empty room, which would be filled with default items.
                var layout = mSavesUnderWay > 0 ? null : loaded;
                if (layout == null)
                    ZVDebug.LogError("Get User Item Position Failed!");
                mList = layout == null ? null : [.. layout.UserItemPosition ?? []];
                Tell(UserItemPositionService.GET_USER_ITEM_POSITION_LIST, layout != null);
            })
        );
    }

    public UserItemPosition[]? GetList() => mList?.ToArray();

    public int? GetUserItemPositionID(SceneObject inObject) => Find(inObject)?.UserItemPositionID;

    public SceneObject? GetObject(int? userItemPositionID) => Find(userItemPositionID)?._Object;

    public void CreateObject(SceneObject inObject, UserItemData? userItem, SceneObject? parent) =>
        CreateObject(inObject, userItem, inObject.Transform.Position, inObject.Transform.Euler, parent);

    public void CreateObject(
        SceneObject inObject,
        UserItemData? userItem,
        Vector3 position,
        Vector3 rotation,
        SceneObject? parent
    )
    {
        if (Waits(() => CreateObject(inObject, userItem, position, rotation, parent)))
            return;
        var request = new UserItemPositionSetRequest();
        // If an item of the same type has just been removed, its entry is reused instead of being deleted and created again.
        var former =
            userItem?.Item == null ? null : mRemoveObjectList.Find(entry => entry.Item?.ItemID == userItem.Item.ItemID);
        if (former != null)
        {
            request.UserItemPositionID = former.UserItemPositionID;
            former._Object = inObject;
            mRemoveObjectList.Remove(former);
            mUpdateObjectList.Add(request);
        }
        else
        {
            mCreateObjectList.Add(request);
        }
        Fill(request, inObject, userItem, position, rotation, parent);
    }

    public void UpdateObject(SceneObject? inObject, UserItemData? userItem, SceneObject? parent)
    {
        if (inObject != null)
            UpdateObject(inObject, userItem, inObject.Transform.Position, inObject.Transform.Euler, parent);
    }

    public void UpdateObject(
        SceneObject? inObject,
        UserItemData? userItem,
        Vector3 position,
        Vector3 rotation,
        SceneObject? parent
    )
    {
        // Compares references: a queued change still counts after the child has left the house and the object has been destroyed.
        if (
            ReferenceEquals(inObject, null) || Waits(() => UpdateObject(inObject, userItem, position, rotation, parent))
        )
            return;
        var request = FindChange(mUpdateObjectList, inObject) ?? FindChange(mCreateObjectList, inObject);
        if (request == null)
        {
            request = new UserItemPositionSetRequest();
            if (Find(inObject) is { } known)
            {
                if (userItem != null && userItem.UserInventoryID != known.UserInventoryCommonID)
                    Log.Error("Error!! inUserItemData must be the same ItemID as before to go in UpdateObjectList!");
                request.UserItemPositionID = known.UserItemPositionID;
                request.UserInventoryCommonID = known.UserInventoryCommonID;
                mUpdateObjectList.Add(request);
            }
            else
            {
                mCreateObjectList.Add(request);
            }
        }
        Fill(request, inObject, userItem, position, rotation, parent);
    }

    public void RemoveObject(SceneObject? inObject)
    {
        if (ReferenceEquals(inObject, null) || Waits(() => RemoveObject(inObject)))
            return;
        if (FindChange(mUpdateObjectList, inObject) is { } update)
        {
            mUpdateObjectList.Remove(update);
            Remove(update.UserItemPositionID);
        }
        else if (FindChange(mCreateObjectList, inObject) is { } create)
        {
            mCreateObjectList.Remove(create);
        }
        else if (Find(inObject) is { } known)
        {
            Remove(known.UserItemPositionID);
        }
        else
        {
            ZVDebug.LogError($"ERROR: NULL REFERENCE RETURNED FOR USER ITEM POSITION DATA: {inObject.Name}");
        }
    }

    public void RemoveObject(UserItemPosition? entry)
    {
        if (entry == null || Waits(() => RemoveObject(entry)))
            return;
        if (
            entry._Object != null
            && (FindChange(mUpdateObjectList, entry._Object) ?? FindChange(mCreateObjectList, entry._Object)) != null
        )
            RemoveObject(entry._Object);
        else
            Remove(entry.UserItemPositionID);
    }

    /// <summary>Saves all changes; returns false if there are none. A save without an answer is repeated unchanged (idempotent).</summary>
    public bool Save(UserItemPositionEventHandler? callback)
    {
        if (mIsSaving)
        {
            if (mLater.Count > 0)
                mNextDelegate = callback;
            else
                mEventDelegate = callback;
            mChanges.SendAgain();
            return true;
        }
        if (mCreateObjectList.Count + mUpdateObjectList.Count + mRemoveObjectList.Count == 0)
            return false;
        mEventDelegate = callback;
        mIsSaving = true;
        mSavesUnderWay++;
        mRemoveObjectList.Sort(RemoveListSort);
        if (mIsSortingNeeded)
        {
            mIsSortingNeeded = false;
            UserItemPositionSetRequest[] sorted = [.. mCreateObjectList.OrderBy(DepthOf)];
            mCreateObjectList.Clear();
            mCreateObjectList.AddRange(sorted);
            mCreateObjectList.ForEach(LinkParent);
            mUpdateObjectList.ForEach(LinkParent);
        }
        UICursorManager.SetCursor("Loading", true);
        mChanges.Send(
            () =>
                UserItemPositionService.MakeSet(
                    mRoomID,
                    [.. mCreateObjectList],
                    [.. mUpdateObjectList],
                    [.. mRemoveObjectList.Select(entry => entry.UserItemPositionID!.Value)]
                ),
            Reply<UserItemPositionSetResponse>.Then(OnSaved)
        );
        return true;
    }

    // Queues a change if a save is running.
    private bool Waits(Action change)
    {
        if (mIsSaving)
            mLater.Add(change);
        return mIsSaving;
    }

    private static int RemoveListSort(UserItemPosition a, UserItemPosition b) =>
        (b.ParentID ?? -1).CompareTo(a.ParentID ?? -1);

    private static UserItemPositionSetRequest? FindChange(List<UserItemPositionSetRequest> list, SceneObject placed) =>
        list.Find(entry => ReferenceEquals(entry._Object, placed));

    private UserItemPosition? Find(SceneObject placed) => mList?.Find(entry => ReferenceEquals(entry._Object, placed));

    private UserItemPosition? Find(int? id) => id == null ? null : mList?.Find(entry => entry.UserItemPositionID == id);

    // Fills in a request. Default items of a room have no inventory row and new items have none yet, so they are sent by item ID.
    private void Fill(
        UserItemPositionSetRequest request,
        SceneObject placed,
        UserItemData? userItem,
        Vector3 position,
        Vector3 rotation,
        SceneObject? parent
    )
    {
        request._Object = placed;
        request._ParentObject = parent;
        if (userItem != null)
        {
            request._UserItem = userItem;
            request.UserInventoryCommonID =
                userItem.UserInventoryID == RoomObject.ComesAlong ? null : userItem.UserInventoryID;
            request.ItemID = userItem.UserInventoryID > 0 ? null : userItem.Item?.ItemID;
        }
        else if (request.UserInventoryCommonID == null && request.UserItemPositionID == null)
        {
            ZVDebug.LogError("ERROR!! UserInventoryCommonID required!");
        }
        request.Place(position, rotation);
        LinkParent(request);
    }

    private void LinkParent(UserItemPositionSetRequest request)
    {
        request.ParentID = null;
        request.ParentIndex = null;
        var parent = request._ParentObject;
        // Compares references: the parent still counts after it has been destroyed with the scene.
        if (ReferenceEquals(parent, null))
            return;
        request.ParentID = (Find(parent) ?? FindChange(mUpdateObjectList, parent))?.UserItemPositionID;
        if (
            request.ParentID == null
            && mCreateObjectList.FindIndex(entry => ReferenceEquals(entry._Object, parent)) is >= 0 and var index
        )
            request.ParentIndex = index;
    }

    // Depth of a new item in the hierarchy, by which parents are sorted before their children.
    private int DepthOf(UserItemPositionSetRequest request) =>
        !ReferenceEquals(request._ParentObject, null)
        && FindChange(mCreateObjectList, request._ParentObject) is { } entry
        && !ReferenceEquals(entry, request)
            ? DepthOf(entry) + 1
            : 0;

    private void Remove(int? id)
    {
        if (id == null)
            return;
        if (Find(id) is not { } known)
            ZVDebug.LogError($"ERROR: NULL REFERENCE RETURNED FOR USER ITEM POSITION ID: {id}");
        else if (mRemoveObjectList.Contains(known))
            ZVDebug.LogError($"ERROR: OBJECT REMOVED MULTIPLE TIMES FOR USER ITEM POSITION ID: {id}");
        else
            mRemoveObjectList.Add(known);
    }

    private void OnSaved(UserItemPositionSetResponse? response)
    {
        if (response == null)
        {
            ZVDebug.LogError("Set User Item Position Failed!");
            RoutineRunner.RunRoutine(SendAgain());
            Tell(UserItemPositionService.SET_USER_ITEM_POSITION_LIST, false);
            return;
        }
        mIsSaving = false;
        mSavesUnderWay--;
        mIsSortingNeeded = true;
        var ids = response.CreatedUserItemPositionIDs ?? [];
        var isTaken = response.Success && ids.Length == mCreateObjectList.Count;
        if (isTaken)
            TakeOver(ids, response.UserItemStates ?? []);
        else
            ZVDebug.LogError($"Set User Item Position Failed! {response.Result}");
        mCreateObjectList.Clear();
        mUpdateObjectList.Clear();
        mRemoveObjectList.Clear();
        Action[] waiting = isTaken ? [.. mLater] : [];
        mLater.Clear();
        Array.ForEach(waiting, change => change());
        Tell(UserItemPositionService.SET_USER_ITEM_POSITION_LIST, isTaken);
        if (!isTaken)
            Refused?.Invoke(mRoomID);
        if (mNextDelegate is not { } next)
            return;
        mNextDelegate = null;
        if (isTaken && !mIsSaving)
            Save(next);
    }

    private IEnumerator SendAgain()
    {
        yield return Wait.RealSeconds(SaveAgain);
        mChanges.SendAgain();
    }

    private void TakeOver(int[] ids, UserItemState[] states)
    {
        for (var i = 0; i < ids.Length; i++)
        {
            var entry = mCreateObjectList[i];
            entry.UserItemPositionID = ids[i];
            entry.Item = entry._UserItem?.Item;
            if (entry.ParentIndex is { } index)
            {
                entry.ParentID = ids[index];
                entry.ParentIndex = null;
            }
            foreach (var state in states)
                if (state.UserItemPositionID == ids[i] && entry._Object != null)
                    entry._Object.Send("SetState", state);
        }
        mList ??= [];
        mList.AddRange(mCreateObjectList.FindAll(entry => entry.UserItemPositionID != NotThere));
        // The server has left out these default items, since the child still owns them.
        foreach (var entry in mCreateObjectList)
            if (entry.UserItemPositionID == NotThere && entry._Object != null)
                RoomManager.LeaveOut(entry._Object);
        foreach (var update in mUpdateObjectList)
        {
            if (Find(update.UserItemPositionID) is not { } known)
                continue;
            known.Place(update.pPosition, update.pRotation);
            known.ParentID = update.ParentIndex is { } index ? ids[index] : update.ParentID;
        }
        mList.RemoveAll(mRemoveObjectList.Contains);
    }

    private void Tell(string type, bool isGood)
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mEventDelegate?.Invoke(type, isGood ? ServiceEvent.COMPLETE : ServiceEvent.ERROR, mRoomID);
    }
}
