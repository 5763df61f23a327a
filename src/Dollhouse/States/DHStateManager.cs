/*
 * Holds the saved states as pairs: the key is the position of a room or staircase as text, the
 * value a serialized list of item states. OnCreate requests the record, and WaitForHouse hands it
 * out through SetRoomStates once SetInitialRoomList has supplied the rooms and stairs. Later
 * changes arrive through SetItemState, which updates the record in memory and schedules SaveNow.
 * Destruction saves what is still pending.
 */
namespace DEZidaz;

using System.Collections;
using ItemState = Dollhouse.ItemState;

/// <summary>Saves for each child which lamps are on and which doors are open in its house.</summary>
public class DHStateManager : Component
{
    private const string Record = "Dollhouse";

    /// <summary>Debounce delay for saving, in seconds: a child who keeps tapping a lamp causes only one save.</summary>
    private const float SavePause = 1;

    private static DHStateManager? mInstance;

    /// <summary>
    /// Null until the record has loaded and again after SaveDHState; meanwhile SetItemState ignores
    /// changes.
    /// </summary>
    protected PairData? mPairData;
    protected List<SceneObject> mRooms = [];
    protected List<SceneObject> mStairs = [];
    protected bool mPairDataDirty;

    static DHStateManager() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static DHStateManager? pInstance => mInstance == null ? null : mInstance;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (mInstance == null)
            mInstance = this;
        PairDataConfig.pInstance?.Load(Record, OnPairDataReady, null);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SaveDHState();
        if (ReferenceEquals(mInstance, this))
            mInstance = null;
    }

    /// <summary>
    /// Keeps the lists themselves, not copies, so rooms that the caller adds to them later are
    /// found too.
    /// </summary>
    public void SetInitialRoomList(List<SceneObject> rooms, List<SceneObject> stairs)
    {
        mRooms = rooms;
        mStairs = stairs;
    }

    public void SetRoomStates()
    {
        // Keys without states, or without a room or staircase at their position, are collected
        // here and deleted after the loop, because a deletion changes the pairs that the loop
        // walks through.
        var gone = new List<string>();
        foreach (var pair in mPairData?.Pairs ?? [])
        {
            var key = pair.PairKey ?? "";
            var states = Read(pair.PairValue);
            var room =
                states.Count == 0
                    ? null
                    : mRooms.Find(room => room != null && PlaceText.Of(room.Transform.Position) == key);
            var stairs =
                states.Count == 0
                    ? null
                    : mStairs.Find(stairs => stairs != null && PlaceText.Of(stairs.Transform.Position) == key);
            if (room != null)
                room.Get<DollhouseRoom>()?.SetRoomState(states);
            else if (stairs != null)
                stairs.Get<DollhouseStairway>()?.SetRoomState(states);
            else
                gone.Add(key);
        }
        gone.ForEach(RemoveRoomStates);
    }

    public void SetItemState(string roomKey, ItemState item)
    {
        // Without the loaded record, this change would overwrite all others.
        if (mPairData == null)
            return;
        var states = Read(mPairData.GetStringValue(roomKey, ""));
        var known = states.Find(state => SavedStates.IsSamePlace(state._Position, item._Position));
        // A lamp switched on is added with state 1; switched off again, it comes with state 0 and
        // leaves the list.
        if (known == null)
            states.Add(item);
        else if (item._State < 1)
            states.Remove(known);
        else
            known._State = item._State;
        mPairData.SetValue(roomKey, Utilities.SerializeToString(states));
        mPairDataDirty = true;
        // Each change restarts the wait: changes at 0, 0.6 and 1.2 seconds lead to one save at
        // about 2.2 seconds.
        CancelCalls(nameof(SaveNow));
        CallLater(nameof(SaveNow), SavePause);
    }

    public void RemoveRoomStates(string roomKey) =>
        PairDataConfig.pInstance?.DeleteKeyValuePairByKey(
            Record,
            roomKey,
            Reply<object>.Then((_, hasFailed) => OnPairDeleted(roomKey, hasFailed)),
            null
        );

    public void SaveDHState()
    {
        // The pending change must be saved before the record is dropped. A SaveNow that is still
        // scheduled then finds nothing to do.
        SaveNow();
        mPairData = null;
    }

    private static List<ItemState> Read(string? text) =>
        string.IsNullOrEmpty(text) ? [] : Utilities.DeserializeFromXml<List<ItemState>>(text) ?? [];

    private void SaveNow()
    {
        if (mPairDataDirty)
            PairDataConfig.Save(Record);
        mPairDataDirty = false;
    }

    private void OnPairDataReady(PairData? pairData, object? userData)
    {
        if (this == null)
            return;
        mPairData = pairData;
        if (pairData?.Pairs is { Length: > 0 })
            StartRoutine(WaitForHouse());
    }

    // Coroutine: restores the saved states once the rooms exist.
    private IEnumerator WaitForHouse()
    {
        while (mPairData == null || mRooms.Count == 0 || mStairs.Count == 0)
            yield return Wait.EndOfFrame;
        SetRoomStates();
    }

    private void OnPairDeleted(string roomKey, bool hasFailed)
    {
        // After a failed deletion the pair stays in memory, so a later SetRoomStates tries again.
        if (hasFailed || mPairData == null)
            return;
        mPairData.RemoveByKey(roomKey);
        mPairData.PrepareArray();
    }
}
