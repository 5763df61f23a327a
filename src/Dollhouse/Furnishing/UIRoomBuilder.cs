/*
 * Lets the child furnish the room that the camera is zoomed into. OnRoomSelected starts the Open
 * coroutine, which waits for the inventory and for earlier changes to be saved before it enables
 * the button of the tray. A tap on a category fills the item menu, and a tap on an item stores it
 * in mSelectedWidgetData and closes the tray. The next tap on a marker, table, piece of furniture
 * or surface hands that selection to CreateObject. OnExit ends the visit: it drops the selection,
 * clears mCurrentRoom and saves the layout.
 */
namespace DEZidaz;

using System.Collections;
using DEZidaz.Room;
using DEZidaz.Tween;

/// <summary>
/// Screen of the furniture tray below a room: the child selects an item from the inventory, the room highlights where it can go, and a tap
/// places it. Each change is saved at once, inventory and room together.
/// </summary>
public partial class UIRoomBuilder : UI
{
    public DollhouseManager _DollHouseManager;
    public DollhouseAudio _DollhouseAudio;
    public RoomManager _RoomManager;

    /// <summary>Material that sets the color of the highlight around possible targets; null for no highlight.</summary>
    public Material? _HighlightMaterial;
    public string _HighlightShader = "MBHighlight";
    public List<string> _HighlightIgnoreShaders;
    public string _StoreKey = "Store";
    public string _StoreName;
    public UIWidget _SlideOutBtn;
    public UIWidget _SlideInBtn;
    public UIWidget _StoreBtn;
    public UIMenu _InventoryMenu;
    public UIMenu _CategoryMenu;
    public RectTransform _MenuParent;
    public float _MenuSlideDuration = .25f;

    /// <summary>Idle time after which the tray closes, in seconds.</summary>
    public float _MenuAutoSlideOutDuration = 10;

    /// <summary>Offset of the closed tray from the open one.</summary>
    public Vector2 mMenuSlideOffset = new(-450, 0);

    /// <summary>
    /// Null while no room is being furnished. Open compares it with its own room to notice that the
    /// child has moved on.
    /// </summary>
    protected DollhouseRoom? mCurrentRoom;
    protected RoomBuilderItemData? mSelectedWidgetData;
    /// <summary>
    /// Zero until a category is chosen; SlideMenu then selects the first one that has items.
    /// </summary>
    protected int mSelectedCategory;
    /// <summary>
    /// Second category that an item must also belong to, or zero for no such filter.
    /// </summary>
    protected int mSelectedSubCategory;
    /// <summary>
    /// Real time of the last action in the tray. With a duration of 10, a tap at 100 s keeps the
    /// tray open until 110 s.
    /// </summary>
    protected double mMenuClickTime;
    /// <summary>
    /// Set when an item is chosen, so that one tap in the room reopens the tray.
    /// </summary>
    protected bool mReplacingItem;
    protected bool mIsMenuSliding;
    /// <summary>
    /// While this is true, Open keeps waiting, so no other room can be furnished before the changes
    /// are saved.
    /// </summary>
    protected bool mUserItemPositionDirty;
    protected bool mUserItemPositionSaving;

    private Routine? mOpening;

    /// <summary>Snapshot of the inventory from before a visit to the shop, to find out what was bought.</summary>
    private HashSet<(int Item, int Quantity)> mHeldBefore = [];

    /// <summary>Categories of items that the current room accepts.</summary>
    public List<RoomBuilderCategory> mRoomBuilderCategory { get; private set; } = [];

    public ItemData? pChosenItem => mSelectedWidgetData?._Item;

    /// <summary>
    /// Derived from the button, which is hidden when opening starts and shown again when closing
    /// ends. The tray therefore counts as open during both slides.
    /// </summary>
    private bool pIsMenuOpen => !_SlideOutBtn.pVisible;

    public void OnRoomSelected(SceneObject room)
    {
        mCurrentRoom = room.Get<DollhouseRoom>();
        // Stays disabled until Open has finished, so the tray can't be opened for a room that
        // isn't prepared.
        _SlideOutBtn.pState = WidgetState.DISABLED;
        UICursorManager.SetCursor("Loading", true);
        mOpening?.Stop();
        mOpening = RoutineRunner.RunRoutine(Open(mCurrentRoom));
    }

    public void OnExit()
    {
        // Leaving the house view and destroying the room can both lead here; a second call finds
        // no room and does nothing.
        if (mCurrentRoom == null)
            return;
        var room = mCurrentRoom;
        if (mCarriedThing != null)
            LetGo(mCarriedThing);
        if (pIsMenuOpen)
            SlideMenu(false);
        room.UnHighlightAllObjects();
        mSelectedWidgetData = null;
        mReplacingItem = false;
        _CategoryMenu.pSelectedWidget = null;
        // The camera disabled this collider on entering the room. It must be back on for the room
        // to be found by raycasts again.
        if (room.Get<BoxCollider>() is { } box)
            box.Enabled = true;
        room.OnUpdatedRoomDestroyed -= OnExit;
        // Cleared before the save, because OnUserItemPositionEventHandler reinitializes the
        // inventory only when no room is open.
        mCurrentRoom = null;
        if (mUserItemPositionDirty)
            UICursorManager.ShowExclusiveLoadingGear(true);
        SaveLayout();
    }

    public void OnInventoryClicked(UIWidget widget, PointerEvent? pointer)
    {
        if (mCurrentRoom == null || widget.pData is not RoomBuilderItemData chosen)
            return;
        mMenuClickTime = Clock.Real;
        mReplacingItem = true;
        mSelectedWidgetData = chosen;
        // Passes the IDs of all the item's categories, for example [12, 30], or an empty list if
        // it has none.
        mCurrentRoom.OnInventoryItemSelected([
            .. (chosen._Item.Category ?? []).Select(category => category.CategoryId),
        ]);
        SlideMenu(false);
    }

    /// <summary>
    /// Also called by SetCategoryMenu, without a pointer. Both selection fields must be set before
    /// AddInventoryWidgets, which reads them.
    /// </summary>
    public void OnCategoryClick(UIWidget widget, PointerEvent? pointer)
    {
        if (widget.pData is not RoomBuilderCategory category)
            return;
        mMenuClickTime = Clock.Real;
        mSelectedCategory = category._Id;
        mSelectedSubCategory = category._SubFilterId;
        AddInventoryWidgets();
        if (mCurrentRoom != null)
            mCurrentRoom.UnHighlightAllObjects();
    }

    /// <summary>Called when something in the room is tapped. The first tap after a selection reopens the tray.</summary>
    public void OnRoomObjectClicked()
    {
        if (!mReplacingItem || DollhouseTutorialManager.pIsTutorialPlaying)
            return;
        mReplacingItem = false;
        SlideMenu(true);
    }

    public void OnMarkerSelected(ObjectMarker marker)
    {
        // If CreateObject returns null, the selection and the marker stay as they are, so the
        // child can tap again.
        if (
            mSelectedWidgetData is not { } chosen
            || CreateObject(Model(chosen), marker.Transform.LocalPosition, marker.Transform.LocalEuler)
                is not { } placed
        )
            return;
        AddInventoryWidgets();
        marker.Highlight(false);
        // The place is taken now, so its marker must no longer react to taps.
        marker._ClickableObject._Active = false;
        Land(placed);
        mSelectedWidgetData = null;
    }

    /// <summary>Called when a table is tapped: places the selected item on top of it.</summary>
    /// <param name="place">Position on the table, in world space.</param>
    public void OnTableSelected(Vector3 place)
    {
        // CreateObject expects a position relative to the room. For an unrotated, unscaled room at
        // (6, 3, 0), the point (7, 4, 1) becomes (1, 1, 1).
        if (
            mSelectedWidgetData is not { } chosen
            || mCurrentRoom == null
            || CreateObject(Model(chosen), mCurrentRoom.Transform.ToLocal(place), Vector3.Zero) is not { } placed
        )
            return;
        AddInventoryWidgets();
        Land(placed);
        mSelectedWidgetData = null;
    }

    /// <summary>Called when highlighted furniture is tapped: replaces it with the selected item, and returns it to the inventory.</summary>
    public void OnRoomObjectSelected(RoomObject roomObject)
    {
        // Checked before anything is removed, so a refused change leaves the old furniture in
        // place.
        if (mSelectedWidgetData is not { } chosen || !CanChange(chosen))
            return;
        // Position and rotation are read first, because the old furniture is removed before its
        // replacement is created.
        var position = roomObject.Transform.LocalPosition;
        var rotation = roomObject.Transform.LocalEuler;
        var left = Unload(roomObject);
        PutBack(roomObject);
        _RoomManager.RemoveRoomObject(roomObject.Owner, true);
        var placed = CreateObject(Model(chosen), position, rotation);
        if (placed != null)
            Land(placed);
        // Runs even if the replacement couldn't be created; Settle then receives null along with
        // what Unload returned.
        Settle(left, placed.OrNull()?.Get<RoomObject>());
        // Rebuilds the categories too, since the returned furniture may belong to one that was
        // empty and had no button.
        RefreshRoomBuilderUI();
        mSelectedWidgetData = null;
    }

    public void OnTextureObjectSelected(RoomObject.CustomizableTextureObject surface)
    {
        if (mSelectedWidgetData is not { } chosen || !CanChange(chosen))
            return;
        // Read before CreateObject, so that PutBack gets the previous texture and not the new one.
        var former = surface.pTextureRoomObject;
        // The former texture goes back to the inventory only after the new one exists; on failure,
        // nothing is swapped.
        if (CreateObject(chosen._IconTexture, Vector3.Zero, Vector3.Zero) == null)
            return;
        if (former != null)
            PutBack(former);
        AddInventoryWidgets();
        _RoomManager.ApplyObjectsTexture();
        _DollHouseManager.UpdateWalls();
        _DollhouseAudio.Play(_DollhouseAudio._ItemSwapSFX);
        mSelectedWidgetData = null;
    }

    /// <summary>
    /// Matches any part of the name, case-sensitively: the entry "Glow" covers "Custom/GlowSoft"
    /// but not "Custom/glow".
    /// </summary>
    public bool IsIgnoreShader(string name) =>
        _HighlightIgnoreShaders.Exists(part => name.Contains(part, StringComparison.Ordinal));

    /// <summary>Updates the tray after the inventory has changed.</summary>
    public void RefreshRoomBuilderUI()
    {
        // This empties the item menu as well, so the items of a category that stays selected have
        // to be added again afterward.
        SetCategoryMenu(mSelectedCategory == 0);
        if (mSelectedCategory != 0)
            AddInventoryWidgets();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        pVisible = false;
        _CategoryMenu.pEventReceiver.OnClick += OnCategoryClick;
        _InventoryMenu.pEventReceiver.OnClick += OnInventoryClicked;
        _InventoryMenu.pEventReceiver.OnBeginDrag += OnBeginDrag;
        // A static event would keep this screen referenced after its destruction, so OnDestroy
        // unsubscribes.
        UIStore.OnStoreClosed += OnStoreClosed;
    }

    protected override void Update()
    {
        base.Update();
        // Both calls run every frame, before the conditions for closing the tray, and so even
        // while the tray is closed or hidden.
        Carry();
        TapPastFigure();
        if (
            !pVisible
            || mCurrentRoom == null
            || DollhouseTutorialManager.pIsTutorialPlaying
            || !pIsMenuOpen
            || mIsMenuSliding
            || Clock.Real - mMenuClickTime < _MenuAutoSlideOutDuration
            // It doesn't close under a finger, which would then tap on nothing.
            || FindTouch(_ => true) != null
        )
            return;
        mMenuClickTime = Clock.Real;
        mCurrentRoom.UnHighlightAllObjects();
        SlideMenu(false);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _StoreBtn && mCurrentRoom != null)
        {
            // Must be taken before the shop opens; OnStoreClosed compares the inventory with it.
            mHeldBefore = [.. FindGoods().Select(Count)];
            // Input stays off until OnStoreClosed turns it back on.
            _DollHouseManager.DollhouseInputs(false, false);
            StoreLoader.Load(_StoreKey, _StoreName, mCurrentRoom._StoreCategoryToLoad, UILoadOptions.CURRENT_SCENE);
        }
        else if (widget == _SlideOutBtn)
        {
            // Opening the tray with its button abandons the selection, whereas OnRoomObjectClicked
            // leaves it untouched.
            mSelectedWidgetData = null;
            if (mCurrentRoom != null)
                mCurrentRoom.UnHighlightAllObjects();
            SlideMenu(true);
        }
        else if (widget == _SlideInBtn)
        {
            SlideMenu(false);
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SaveLayout();
        UIStore.OnStoreClosed -= OnStoreClosed;
    }

    protected virtual void OnUserItemPositionEventHandler(string type, ServiceEvent serviceEvent, string roomID)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        // A failed request is repeated, and this is called again.
        if (serviceEvent != ServiceEvent.COMPLETE)
            return;
        // If more changes are waiting, the layout stays dirty and SaveLayout runs again, so Open
        // goes on waiting until the last save is complete.
        mUserItemPositionDirty = mHasMore;
        mUserItemPositionSaving = false;
        if (mHasMore)
            SaveLayout();
        else if (mCurrentRoom == null)
            CommonInventoryData.ReInit();
    }

    // Coroutine: prepares a room for furnishing once the previous one has been saved, and shows the button that opens the tray.
    private IEnumerator Open(DollhouseRoom? room)
    {
        while (!CommonInventoryData.pIsReady || mUserItemPositionDirty)
            yield return null;
        // Frames may have passed while waiting: this screen or the room may be destroyed, or
        // another room chosen.
        if (this == null || room == null || mCurrentRoom != room)
            yield break;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        // Categories differ between rooms, so the choice from the previous room is dropped and the
        // first opening selects anew.
        mSelectedCategory = 0;
        mSelectedSubCategory = 0;
        mRoomBuilderCategory = room._Category;
        room.Init(this);
        room.OnUpdatedRoomDestroyed += OnExit;
        // A slide from the previous room may still be running. The flag is reset by hand, since
        // SlideMenu ignores every request while it is set.
        Tween.Tween.Stop(_MenuParent.Owner);
        mIsMenuSliding = false;
        _MenuParent.AnchoredPosition = mMenuSlideOffset;
        _SlideOutBtn.pVisible = true;
        _SlideOutBtn.pState = WidgetState.INTERACTIVE;
    }

    private void SlideMenu(bool open)
    {
        // A request during a slide is dropped, not queued.
        if (mIsMenuSliding)
            return;
        mIsMenuSliding = true;
        if (open)
        {
            mMenuClickTime = Clock.Real;
            _SlideOutBtn.pVisible = false;
            // The contents are rebuilt at each opening, so they match the current inventory.
            if (mSelectedCategory != 0)
                AddInventoryWidgets();
            else
                SetCategoryMenu(true);
        }
        var from = open ? mMenuSlideOffset : _MenuParent.AnchoredPosition;
        var to = open ? Vector2.Zero : mMenuSlideOffset;
        _MenuParent.AnchoredPosition = from;
        Tween.Tween.MoveTo(_MenuParent, from, to, new TweenParam(_MenuSlideDuration, EaseType.EaseOutQuad, _ =>
            {
                // Runs after both directions, but the button returns only once the tray is closed.
                mIsMenuSliding = false;
                if (!open && this != null)
                    _SlideOutBtn.pVisible = true;
            }));
    }

    private void SetCategoryMenu(bool selectsFirst)
    {
        _CategoryMenu.ClearChildren();
        _InventoryMenu.ClearChildren();
        UIWidget? first = null;
        foreach (var category in mRoomBuilderCategory)
        {
            // A category without items that this room accepts gets no button.
            if (FindItems(category._Id, category._SubFilterId).Count == 0)
                continue;
            var widget = AddCategoryMenuItem(category);
            if (first == null)
                first = widget;
            if (category._Id == mSelectedCategory)
                _CategoryMenu.pSelectedWidget = widget;
        }
        // If no category has items, mSelectedCategory remains zero and the next opening tries
        // again.
        if (!selectsFirst || first == null)
            return;
        _CategoryMenu.pSelectedWidget = first;
        OnCategoryClick(first, null);
    }

    private UIWidget AddCategoryMenuItem(RoomBuilderCategory category)
    {
        var widget = _CategoryMenu.AddWidget($"{category._Id}");
        widget.pText = category._NameText.GetLocalizedString();
        if (widget is UIButton button)
            button.pIconSprite = category._sprite;
        // OnCategoryClick reads the category from here and ignores widgets without one.
        widget.pData = category;
        return widget;
    }

    private void AddInventoryWidgets()
    {
        _InventoryMenu.ClearChildren();
        foreach (var held in FindItems(mSelectedCategory, mSelectedSubCategory))
            SetWidgetData(_InventoryMenu.AddWidget(held.Item?.ItemName ?? ""), held);
    }

    private void SetWidgetData(UIWidget widget, UserItemData held)
    {
        // A widget without an item gets no data, so OnInventoryClicked ignores taps on it.
        if (held.Item == null)
            return;
        widget.pVisible = true;
        widget.pState = WidgetState.NOT_INTERACTIVE;
        var data = new RoomBuilderItemData(_InventoryMenu, held.Item) { pWidget = widget };
        widget.pData = data;
        // During the tutorial, taps don't interrupt the guide.
        if (!DollhouseTutorialManager.pIsTutorialPlaying && held.Item.Rollover?.DialogName is { Length: > 0 } voice)
            widget.SpeakWhenTapped(Library.Load<SoundClip>(voice));
        data.LoadResource();
    }

    /// <summary>Returns the inventory items of a category that the current room accepts.</summary>
    private List<UserItemData> FindItems(int category, int filter) =>
        (
            filter == 0
                ? [.. CommonInventoryData.pInstance?.GetItems(category) ?? []]
                : FindMixedCategoryItems(category, filter)
        ).FindAll(held => mCurrentRoom == null || mCurrentRoom.Takes(held.Item));

    /// <summary>
    /// Returns the items that are in both categories, in the order of the first. If one holds A, B,
    /// C and the other B, C, D, the result is B, C.
    /// </summary>
    private static List<UserItemData> FindMixedCategoryItems(int category, int filter)
    {
        var others = CommonInventoryData.pInstance?.GetItems(filter) ?? [];
        return [.. (CommonInventoryData.pInstance?.GetItems(category) ?? []).Where(others.Contains)];
    }

    private void OnStoreClosed()
    {
        ItemData? bought = null;
        if (_DollHouseManager.pIsCameraZoomed && mCurrentRoom != null)
        {
            RefreshRoomBuilderUI();
            mCurrentRoom.UnHighlightAllObjects();
            // Finds the first new or increased entry. FindGoods lists rooms first, so a purchased
            // room takes precedence over furniture.
            bought = FindGoods().Find(held => !mHeldBefore.Contains(Count(held)))?.Item;
        }
        _DollHouseManager.DollhouseInputs(true, true);
        // Must follow DollhouseInputs, which makes the exit button interactive: HoldWaysOut only
        // holds back buttons in that state.
        _DollHouseManager.HoldWaysOut();
        if (bought == null)
            return;
        if (!bought.HasCategory(UIAddRoom.RoomCategory))
        {
            ShowDrawerOf(bought);
            return;
        }
        // Leaves the room, since a new one is added to the house rather than placed inside this one.
        _DollHouseManager.OnExit();
        // Must come after OnExit, because the overview with the markers isn't shown while the
        // camera is zoomed in.
        _DollHouseManager.OnAddRoomSelected(bought.ItemID);
    }

    /// <summary>
    /// Includes the quantity so that another copy of an owned item is noticed: (57, 1) becomes (57,
    /// 2), which isn't in the snapshot.
    /// </summary>
    private static (int Item, int Quantity) Count(UserItemData held) => (held.Item?.ItemID ?? 0, held.Quantity);

    /// <summary>Returns everything that the child may have bought for the house: rooms first, then the contents of the drawers.</summary>
    private List<UserItemData> FindGoods() =>
        [
            .. CommonInventoryData.pInstance?.GetItems(UIAddRoom.RoomCategory) ?? [],
            .. mRoomBuilderCategory.SelectMany(drawer => FindItems(drawer._Id, drawer._SubFilterId)),
        ];
}
