namespace DEZidaz;

using DEZidaz.Pet;
using DEZidaz.Room;

/// <summary>
/// Drag and drop: moves furniture within the room or back into the tray, and items out of the tray into the room. Taps achieve the same.
/// </summary>
public partial class UIRoomBuilder
{
    /// <summary>Greatest distance on the screen between the finger and a drop target.</summary>
    private const float Reach = 150;

    /// <summary>Height of the tray at the bottom of the screen. Furniture dropped there returns to the inventory.</summary>
    private const float TrayHeight = 150;

    /// <summary>Distance on the screen up to which a touch still counts as a tap.</summary>
    private const float Smear = 24;

    /// <summary>Distance on the screen up to which furniture that is taken up and let go again returns to its place.</summary>
    private const float Slip = 60;

    /// <summary>Distance by which carried furniture is moved toward the camera, in meters.</summary>
    private const float Lift = .7f;

    /// <summary>Icon that follows the finger while an item is dragged out of the tray.</summary>
    public UIWidget _Carried;

    private SceneObject? mCarriedThing;
    private (Vector3 Position, Vector3 Euler) mHome;
    private SceneObject? mTouchedThing;
    private int mShownThing;

    // Number of the finger that touches or drags something; others may rest on the screen.
    private int mFinger;

    // Where that finger went down.
    private Vector2 mTouchedAt;
    private Vector2 mLastFinger;

    // Where the latest finger went down.
    private Vector2 mPressedAt;

    // Buffer for hit tests.
    private readonly List<PointerHit> mHits = [];

    public bool pIsCarrying => mCarriedThing != null || _Carried.pVisible;

    /// <summary>True while any item is dragged, or while this finger is on furniture that it could drag: the camera stays still.</summary>
    public bool IsHolding(int finger) => pIsCarrying || mTouchedThing != null && finger == mFinger;

    /// <summary>Called when a finger goes down on furniture in the room.</summary>
    public void OnRoomObjectPressed(SceneObject thing)
    {
        if (
            FindTouch(touch => touch.Phase == TouchPhase.Began) is not { } finger
            || pIsCarrying
            || DollhouseTutorialManager.pIsTutorialPlaying
            || thing.Get<RoomObject>()?.pUserItemData?.Item?.Category == null
        )
            return;
        mTouchedThing = thing;
        (mFinger, mTouchedAt) = (finger.Number, finger.Position);
    }

    private void TakeUp(SceneObject thing)
    {
        var item = thing.Get<RoomObject>()!.pUserItemData!.Item!;
        mCarriedThing = thing;
        // An item that was chosen in the tray before stays there.
        mSelectedWidgetData = null;
        mReplacingItem = false;
        mHome = (thing.Transform.LocalPosition, thing.Transform.LocalEuler);
        SetCollider(thing, false);
        // Ends the hover state, so that releasing the item doesn't count as a tap on it, even during a save, when input is disabled.
        if (thing.Get<ObjectClickable>() is { pMouseOver: true } clickable)
            clickable.ProcessMouseExit();
        mCurrentRoom!.RefreshMarkers(thing);
        mCurrentRoom.OnInventoryItemSelected([.. item.Category!.Select(category => category.CategoryId)]);
        // Items on top are attached only now, because each of them is highlighted separately.
        Load(thing.Get<RoomObject>()!);
        Effects.Play(Library.Load<SoundClip>("pick-up"));
    }

    protected override void OnBeginDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnBeginDrag(widget, eventData);
        mMenuClickTime = Clock.Real;
        // Sideways drags scroll the tray if its contents overflow.
        if (
            pIsCarrying
            || widget.pData is not RoomBuilderItemData { pIsReady: true } data
            || _InventoryMenu.pScrollRect.OrNull() is { } tray
                && tray.ContentBounds.Width > tray.ViewBounds.Width
                && Math.Abs(eventData.Delta.X) > 2 * eventData.Delta.Y
        )
            return;
        OnInventoryClicked(widget, eventData);
        (mFinger, mTouchedAt) = (eventData.Pointer, eventData.PressPosition);
        _Carried.pTexture = data._IconTexture;
        _Carried.pVisible = true;
    }

    private void Carry()
    {
        // Touch numbers are reused: a new touch with this number counts only if it began at the same position.
        var touch = FindTouch(touch =>
            touch.Number == mFinger && (touch.Phase != TouchPhase.Began || touch.Position == mTouchedAt)
        );
        var isDown = touch != null;
        var finger = touch?.Position ?? mLastFinger;
        mLastFinger = finger;
        if (!isDown || mCurrentRoom == null)
            mTouchedThing = null;
        // Small movements still count as a tap, and larger ones if the tap can replace the furniture by a chosen item.
        else if (
            mTouchedThing != null
            && !pIsCarrying
            && Vector2.Distance(finger, mTouchedAt) >= (mReplacingItem && mSelectedWidgetData != null ? Slip : Smear)
        )
            TakeUp(mTouchedThing);
        if (!pIsCarrying)
            return;
        if (_Carried.pVisible)
        {
            _Carried.pPosition = new Vector3(finger, 0);
            if (!isDown)
                DropFromTray(finger);
        }
        else
        {
            var ray = _DollHouseManager._Camera.ScreenRay(finger);
            var depth = mCurrentRoom!.Transform.ToWorld(mHome.Position).Z + Lift;
            mCarriedThing!.Transform.Position =
                ray.Origin + ray.Direction * ((depth - ray.Origin.Z) / ray.Direction.Z) - new Vector3(0, .5f, 0);
            if (!isDown)
                Drop(mCarriedThing, finger);
        }
    }

    /// <summary>Passes taps through the avatar and the pets to a highlighted target behind them.</summary>
    private void TapPastFigure()
    {
        if (FindTouch(touch => touch.Phase == TouchPhase.Began) is { } press)
            mPressedAt = press.Position;
        if (
            mSelectedWidgetData == null
            || mCurrentRoom == null
            || FindTouch(touch => touch.Phase == TouchPhase.Ended) is not { } tap
            || Vector2.Distance(tap.Position, mPressedAt) >= Smear
        )
            return;
        Pointers.HitAll(tap.Position, mHits);
        if (mHits.Count == 0 || !Strolls(mHits[0].Object))
            return;
        var target = mHits.Find(hit => mCurrentRoom.IsLit(hit.Object)).Object;
        if (target != null)
            mCurrentRoom.OnClick(target);
    }

    private static bool Strolls(SceneObject thing) =>
        thing.GetAbove<RaisedPet>() != null || AvAvatar.pObject.OrNull() is { } figure && thing.IsBelow(figure);

    private static Touch? FindTouch(Predicate<Touch> isSought)
    {
        foreach (var touch in Inputs.Touches)
            if (isSought(touch))
                return touch;
        return null;
    }

    // Drops an item from the tray, which works like a tap on the target below it.
    private void DropFromTray(Vector2 finger)
    {
        _Carried.pVisible = false;
        if (mCurrentRoom == null)
            return;
        if (mCurrentRoom.FindTarget(_DollHouseManager._Camera, finger, Reach, null) is { } target)
            mCurrentRoom.OnClick(target);
        // The places that would take it are still highlighted.
        else if (finger.Y >= TrayHeight)
            Speech.Say(_PlaceVO);
    }

    // Cancels a drag and puts the furniture back, for instance when the child leaves the room.
    private void LetGo(SceneObject thing)
    {
        mCarriedThing = null;
        Stand(thing, mHome);
        SetCollider(thing, true);
        Unload(thing.Get<RoomObject>()!);
        mCurrentRoom!.RefreshMarkers();
    }

    private void Drop(SceneObject thing, Vector2 finger)
    {
        var room = mCurrentRoom!;
        mCarriedThing = null;
        var target =
            finger.Y < TrayHeight || Vector2.Distance(finger, mTouchedAt) < Slip
                ? null
                : room.FindTarget(_DollHouseManager._Camera, finger, Reach, thing);
        Stand(thing, mHome);
        SetCollider(thing, true);
        if (finger.Y < TrayHeight)
        {
            var former = thing.Get<RoomObject>()!;
            var left = Unload(former);
            PutBack(former);
            _RoomManager.RemoveRoomObject(thing, true);
            Settle(left, null);
            SaveSoon();
            if (former.pUserItemData?.Item is { } item)
                ShowDrawerOf(item);
        }
        else if (target != null && target.GetAbove<ObjectMarker>() is { } marker)
        {
            Move((thing, (marker.Transform.LocalPosition, marker.Transform.LocalEuler)));
        }
        else if (target != null && target.Get<RoomObject>() is { } other)
        {
            var carried = thing.Get<RoomObject>()!;
            var item = carried.pUserItemData?.Item;
            var rival = TableTop.FindRival(item, other);
            if (TableTop.FindPlace(item, rival) is { } place)
                Move((thing, (room.Transform.ToLocal(place), Vector3.Zero)));
            else if (TableTop.CanSwap(carried, rival))
                Move((rival.Owner, mHome), (thing, (rival.Transform.LocalPosition, rival.Transform.LocalEuler)));
        }
        else
        {
            Unload(thing.Get<RoomObject>()!);
        }
        room.UnHighlightAllObjects();
        room.RefreshMarkers();
        if (thing.GetBelow<Animator>() is { } animator)
            animator.Trigger("LoadAnim");
        Effects.Play(Library.Load<SoundClip>("put-down"));
    }

    // Opens the drawer that holds an item, to show the child where it has gone or what it has bought.
    private void ShowDrawerOf(ItemData thing)
    {
        if (!pIsMenuOpen)
            SlideMenu(true);
        SetCategoryMenu(false);
        if (
            _CategoryMenu.pChildWidgets.Find(drawer =>
                drawer.pData is RoomBuilderCategory { _Id: var id } && thing.HasCategory(id)
            )
            is not { } found
        )
            return;
        _CategoryMenu.pSelectedWidget = found;
        OnCategoryClick(found, null);
        mShownThing = thing.ItemID;
        CancelCalls(nameof(ScrollToThing));
        CallLater(nameof(ScrollToThing), _MenuSlideDuration);
    }

    // Scrolls to the item, which may lie outside the visible part of the drawer.
    private void ScrollToThing()
    {
        var card = _InventoryMenu.pChildWidgets.Find(card =>
            card.pData is RoomBuilderItemData { _ItemID: var id } && id == mShownThing
        );
        if (card != null)
            _InventoryMenu.ScrollItemToCenter(card);
    }

    private void Move(params ReadOnlySpan<(SceneObject Thing, (Vector3, Vector3) Place)> moves)
    {
        foreach (var (thing, _) in moves)
            thing.Get<DHObjectClickableAnimate>()?.OnTakenUp();
        foreach (var (thing, _) in moves)
            Load(thing.Get<RoomObject>()!);
        foreach (var (thing, place) in moves)
            Stand(thing, place);
        foreach (var (thing, _) in moves)
        {
            MakeFit(thing.Get<RoomObject>()!);
            UserItemPositionList.UpdateObject(_RoomManager._Id, thing, null, mCurrentRoom!.Owner);
            thing.Get<DHObjectClickableAnimate>()?.OnPutDown();
            foreach (var small in Unload(thing.Get<RoomObject>()!))
                UserItemPositionList.UpdateObject(_RoomManager._Id, small.Owner, null, mCurrentRoom.Owner);
        }
        SaveSoon();
    }

    // Attaches the items on a table to it, so that they move along.
    private static void Load(RoomObject table)
    {
        foreach (var small in TableTop.ThingsOn(table))
            small.Owner.SetParent(table.Owner);
    }

    // Attaches the items on a table to the room again, and returns them.
    private List<RoomObject> Unload(RoomObject table)
    {
        var things = TableTop.ThingsOn(table);
        foreach (var small in things)
            small.Owner.SetParent(mCurrentRoom!.Owner);
        return things;
    }

    // Finds new places for items whose table has gone: on the furniture that replaces it, on the floor, or else in the inventory.
    private void Settle(List<RoomObject> things, RoomObject? table)
    {
        foreach (var small in things)
        {
            if (table != null && TableTop.FindPlace(small.pUserItemData?.Item, table) is { } place)
                small.Transform.Position = place;
            else
                small.Transform.LocalPosition = small.Transform.LocalPosition with { Y = 0 };
            if (MakeFit(small))
            {
                UserItemPositionList.UpdateObject(_RoomManager._Id, small.Owner, null, mCurrentRoom!.Owner);
                continue;
            }
            PutBack(small);
            _RoomManager.RemoveRoomObject(small.Owner, true);
        }
    }

    private static void Stand(SceneObject thing, (Vector3 Position, Vector3 Euler) place) =>
        (thing.Transform.LocalPosition, thing.Transform.LocalEuler) = place;

    private static void SetCollider(SceneObject thing, bool on)
    {
        if (thing.Get<Collider>() is { } collider)
            collider.Enabled = on;
    }
}
