namespace DEZidaz;

using DEZidaz.Room;

/// <summary>
/// Adding and removing rooms: markers show where a room can be added or which ones can be removed, and a tap on one does it. The room's
/// furniture is part of the same save, so the inventory needs no corrections afterward.
/// </summary>
public partial class DollhouseManager
{
    private const int NoRoom = -1;

    public UIAddRoom _AddRoomUI;
    public LocaleString _RoomAddTitleText = new("My house");
    public LocaleString _CannotAddRoomText = new("There's no space for another room.");
    public SoundClip? _CannotAddRoomVO;

    /// <summary>Voice-over that explains the markers for a new room.</summary>
    public SoundClip? _AddRoomVO;

    /// <summary>Voice-over that explains the markers on rooms that can be removed.</summary>
    public SoundClip? _RemoveRoomVO;

    /// <summary>Template of the marker for a place where a room can be added.</summary>
    public SceneObject _AddRoomMask;

    /// <summary>Template of the marker on a room that can be removed.</summary>
    public SceneObject _RemoveRoomMask;

    private readonly List<SceneObject> mRoomSlotObjects = [];
    private int mPurchasedRoomID = NoRoom;
    private bool mBuildMode;
    private bool mIsAdding;
    private bool mCheckForInventoryReinit;
    private UIGenericDB? mRoomAddDB;
    private bool mIsAddRoomFailed;
    private bool mIsRemoveRoomFailed;
    private string mRemovedRoom = "";

    /// <summary>Markers that are currently shown.</summary>
    public IReadOnlyList<SceneObject> pRoomSlots => mRoomSlotObjects;

    protected override void Update()
    {
        base.Update();
        if (!mCheckForInventoryReinit || !CommonInventoryData.pIsReady)
            return;
        mCheckForInventoryReinit = false;
        OnDollhouseRoomRemoved?.Invoke(true);
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    public void OnAddRoomSelected(int itemID)
    {
        mPurchasedRoomID = itemID;
        DisplayAddRoomSlots();
        mAllowInputs = true;
    }

    /// <summary>Returns true, and tells the child, if there is no space for another room. Also checked before the shop opens.</summary>
    public bool TellIfFull()
    {
        if (FreePlaces().Any())
            return false;
        mRoomAddDB = GameUtilities.Tell(
            this,
            _CannotAddRoomText.GetLocalizedString(),
            OnOK,
            _RoomAddTitleText.GetLocalizedString(),
            voice: _CannotAddRoomVO
        );
        return true;
    }

    public void OnRemoveRoomSelected() => DisplayRemoveRoomSlots();

    public void OnCancelSelected()
    {
        DestroyRoomSlots();
        pAddingRoom = false;
        mPurchasedRoomID = NoRoom;
        BuildMode(false);
        ShowOverview();
    }

    /// <summary>Called when a marker is tapped.</summary>
    public void OnClick(SceneObject slot)
    {
        if (mIsAdding || !mRoomSlotObjects.Contains(slot))
            return;
        var place = slot.Transform.Position;
        if (pAddingRoom)
            AddSelectedRoom(place, mPurchasedRoomID);
        else
            RemoveSelectedRoom(place);
        DestroyRoomSlots();
        _AddRoomUI.ShowCancelButton(false);
    }

    public void AddSelectedRoom(Vector3 position, int itemID)
    {
        mIsAdding = true;
        ShowBusy(true);
        if (position.Y > mDollhouseHeight + .01f)
        {
            mUpdateStairway = true;
            mDollhouseHeight = position.Y;
            pFloorCount = (int)MathF.Round(position.Y / _RoomHeight);
        }
        _RoomManager.AddObject(itemID, position, Vector3.Zero, false);
        DHAnalyticsManager.UpdateAnalyticDataValue(DHAnalyticsManager.RoomInteractionKey, 1);
    }

    public void RemoveSelectedRoom(Vector3 position)
    {
        ShowBusy(true);
        if (
            mRooms.FindLast(room => Vector3.DistanceSquared(room.Transform.Position, position) < 1e-4f)
            is not { } removed
        )
        {
            ShowBusy(false);
            BuildMode(false);
            OnDollhouseRoomRemoved?.Invoke(false);
            return;
        }
        if (
            mRooms.TrueForAll(room =>
                ReferenceEquals(room, removed) || room.Transform.Position.Y < removed.Transform.Position.Y - .01f
            )
        )
            mUpdateStairway = true;
        DHAnalyticsManager.UpdateAnalyticDataValue(DHAnalyticsManager.RoomInteractionKey, 1);
        mRemovedRoom = PlaceText.Of(removed.Transform.Position);
        _RoomManager.RemoveRoomObject(removed, true);
        UserItemPositionList.Save(_RoomManager._Id, OnRoomRemoved);
    }

    public void BuildMode(bool on)
    {
        mBuildMode = on;
        if (!mIsFirstLoad)
            ShowRoofs(!on);
        OnDollhouseBuildMode?.Invoke(on);
        _AddRoomUI.ShowAddRoomMenu(!on);
        _AddRoomUI.ShowCancelButton(on);
    }

    public void DestroyRoomSlots()
    {
        mRoomSlotObjects.ForEach(Destroy);
        mRoomSlotObjects.Clear();
    }

    /// <summary>True for the rooms that every house starts with, which can't be removed.</summary>
    public bool IsDefaultRoom(RoomInfo room) =>
        mDefaultRoomPositions.Exists(place => Vector3.DistanceSquared(place, room._Object.Transform.Position) < 1e-4f);

    public bool IsDefaultDollhouse() => mRooms.Count <= _RoomManager._DefaultObjectsData.Count;

    /// <summary>Called when the new room or its furniture couldn't be loaded or saved.</summary>
    public void OnInventorySaveFailed()
    {
        if (!mInitialized)
        {
            OnReadFailed();
            return;
        }
        mIsAddRoomFailed = true;
        CommonInventoryData.ReInit();
        mIsAdding = false;
        pAddingRoom = false;
        mPurchasedRoomID = NoRoom;
        ShowBusy(false);
        BuildMode(false);
        ShowOverview();
    }

    /// <summary>Called when the connection is back: if a change was interrupted, reloads the house as the server knows it.</summary>
    public void OnReconnected()
    {
        var monitor = Stage.Find("ConnectivityMonitor") is { } found ? found.Get<ConnectivityMonitor>() : null;
        if (monitor != null)
            monitor.OnConnectionAvailable();
        if (!mIsAddRoomFailed && !mIsAdding && !mIsRemoveRoomFailed)
            return;
        pAddingRoom = false;
        mPurchasedRoomID = NoRoom;
        mIsAdding = false;
        mIsAddRoomFailed = false;
        mIsRemoveRoomFailed = false;
        CommonInventoryData.ReInit();
        Reload();
    }

    public void OnOK()
    {
        if (mRoomAddDB == null)
            return;
        mRoomAddDB.RemoveExclusive();
        mRoomAddDB.Destroy();
        mRoomAddDB = null;
    }

    private void DisplayAddRoomSlots()
    {
        DestroyRoomSlots();
        if (TellIfFull())
            return;
        foreach (var place in FreePlaces())
            InstantiateRoomSlot(_AddRoomMask, place);
        pAddingRoom = true;
        BuildMode(true);
        ShowOverview();
        if (!AddRoomTutorialManager.pIsTutorialPlaying)
            Speech.Say(_AddRoomVO);
    }

    private IEnumerable<Vector3> FreePlaces() =>
        HousePlan.FreePlaces(
            mRoomsDict,
            new Vector2(_RoomWidth, _RoomHeight),
            mStairwayWidth,
            _MaxRoomsHorizontalLeft,
            _MaxRoomsHorizontalRight,
            _MaxRoomsVertical
        );

    private void DisplayRemoveRoomSlots()
    {
        DestroyRoomSlots();
        foreach (var room in HousePlan.RemovableRooms(mRoomsDict, IsDefaultRoom))
            InstantiateRoomSlot(_RemoveRoomMask, room._Object.Transform.Position with { Z = 0 });
        if (mRoomSlotObjects.Count == 0)
        {
            ZVDebug.Log("Cannot remove any more rooms");
            return;
        }
        BuildMode(true);
        pAddingRoom = false;
        Speech.Say(_RemoveRoomVO);
    }

    private void InstantiateRoomSlot(SceneObject? template, Vector3 place)
    {
        if (template == null)
            return;
        var slot = Put(template, place, mRoomSlotObjects);
        if (slot.Get<ObjectClickable>() is { } clickable)
            clickable._MessageObject = Owner;
    }

    // Callback for the result of removing a room. The saved states of its lamps are deleted only once the server has agreed.
    private void OnRoomRemoved(string type, ServiceEvent serviceEvent, string roomID)
    {
        if (this == null)
            return;
        if (serviceEvent != ServiceEvent.COMPLETE)
        {
            mIsRemoveRoomFailed = true;
            ShowBusy(false);
            OnDollhouseRoomRemoved?.Invoke(false);
            return;
        }
        mIsRemoveRoomFailed = false;
        _DHStateManager.RemoveRoomStates(mRemovedRoom);
        CommonInventoryData.ReInit();
        mCheckForInventoryReinit = true;
        UICursorManager.SetCursor("Loading", true);
        _DollhouseAudio.Play(_DollhouseAudio._RoomRemoveSFX);
        OnRoomsLoaded(true);
    }

    private void ShowBusy(bool isBusy)
    {
        UICursorManager.SetCursor(isBusy ? "Loading" : UICursorManager.DefaultCursor, true);
        if (_UINavigation != null)
            _UINavigation.pState = isBusy ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }
}
