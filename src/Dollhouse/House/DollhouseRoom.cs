/*
 * Connects one room with the furnishing of it. Init takes the UIRoomBuilder once and registers
 * furniture, markers and wall or floor surfaces, so that their taps are reported to the room.
 * OnInventoryItemSelected then fixes the category of the chosen item and lights up what can take
 * it, and OnClick uses that category to decide between a free marker, a place on a table, an
 * exchange and a new surface texture. mSelectedItemCategory and mRims carry this state from one
 * call to the next, and UnHighlightAllObjects resets both. Independently of this, Update plays an
 * animation now and then while the room is zoomed and nobody taps.
 */
namespace DEZidaz;

using DEZidaz.Room;
using ItemState = Dollhouse.ItemState;

/// <summary>Room of the child's house: knows which items it accepts and where they can go, and handles taps on its furniture.</summary>
public class DollhouseRoom : RoomObject
{
    /// <summary>
    /// Serves two fields: no category in mSelectedItemCategory, and a wait that hasn't started in
    /// mLastHighlight. Category numbers must therefore be positive, and game time must not be
    /// negative.
    /// </summary>
    private const int None = -1;

    public List<RoomBuilderCategory> _Category;

    /// <summary>Categories of items that can be placed here.</summary>
    public List<int> _RoomItemCategories;
    public string _StoreCategoryToLoad;

    /// <summary>Places for furniture. If the list is empty, all markers below the room are used.</summary>
    public List<ObjectMarker> _Markers;

    /// <summary>Points that characters can walk to.</summary>
    public List<Transform> _NavigationMarkers;

    [Usually("#LeftMarker")]
    public Transform _LeftMarker;

    [Usually("#RightMarker")]
    public Transform _RightMarker;

    [Usually("#DoorwayMarker")]
    public Transform _DoorwayMarker;
    public SceneObject? _DoorwayObject;
    public SceneObject? _LeftWallObject;
    public SceneObject? _RightWallObject;
    /// <summary>
    /// Handed unchanged to Animator.Trigger, so the spelling must match the trigger's name in the
    /// animations letter by letter.
    /// </summary>
    public string _HighlightTrigger = "Higlight";

    /// <summary>Idle time after which a random object plays an animation to attract attention, in seconds.</summary>
    public float _AutoHighlightDelay = 10;
    public List<ObjectClickableAnimate> _AnimatableObjectList;

    /// <summary>
    /// One entry for each object that is lit now. IsLit and HighlightObjects read the keys as the
    /// record of what is lit, so a rim must be hidden and removed together.
    /// </summary>
    private readonly Dictionary<ObjectClickable, RimLight> mRims = [];
    /// <summary>
    /// Objects whose taps the room handles. Entries can turn null when an object goes away by
    /// another route than Forget, which is why the loops over this list test for null.
    /// </summary>
    private readonly List<ObjectClickable> mObjectClikableList = [];
    /// <summary>
    /// Stays null until Init has run. OnClick then still counts the tap, but places nothing.
    /// </summary>
    private UIRoomBuilder? mUIRoomBuilder;
    private List<DHObjectClickableAnimate>? mObjectWithStates;
    private int mSelectedItemCategory = None;
    /// <summary>
    /// Game time at which the current wait began. Setting it to None makes the next Update of the
    /// zoomed room start a new wait.
    /// </summary>
    private float mLastHighlight = None;

    /// <summary>
    /// Static events outlive the scene. Without this, handlers from a scene that is gone would
    /// still be called after a reset.
    /// </summary>
    static DollhouseRoom() =>
        Stage.Resetting += () =>
        {
            OnInventoryClicked = null;
            OnItemSwapped = null;
        };

    /// <summary>Raised when an item has been selected for a room, with the item's categories and the room.</summary>
    public static event Action<int[], DollhouseRoom>? OnInventoryClicked;

    /// <summary>Raised when an item has been placed in a room, on a free place or instead of another.</summary>
    public static event Action? OnItemSwapped;
    public event Action? OnUpdatedRoomDestroyed;

    /// <summary>Raised with the furniture that is about to be replaced.</summary>
    public event Action<SceneObject>? OnSwappingItem;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_Markers.Count == 0)
            _Markers = Owner.GetAllBelow<ObjectMarker>(true);
        // A new room stays hidden until the house is ready to show it.
        if (DollhouseManager.pAddingRoom)
            Owner.Active = false;
    }

    protected override void Update()
    {
        base.Update();
        if (!ReferenceEquals(DollhouseManager.pZoomedRoom, Owner))
            return;
        // With a delay of 10, a wait that starts at game time 50 ends in the first Update at 60 or
        // later. The field then returns to None, and the Update after that starts the next wait.
        // Comparing floats for equality works here because None is assigned exactly.
        if (mLastHighlight == None)
            mLastHighlight = (float)Clock.Game;
        if (Clock.Game - mLastHighlight < _AutoHighlightDelay)
            return;
        mLastHighlight = None;
        PlayHighlightAnimOnRandomObject();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnUpdatedRoomDestroyed?.Invoke();
    }

    public void Init(UIRoomBuilder builder)
    {
        // A second call would do all the registration again, so the first builder stays for the
        // lifetime of the room.
        if (mUIRoomBuilder != null)
            return;
        mUIRoomBuilder = builder;
        mLastHighlight = None;
        // Renderers of walls and floors may lie deeper than the direct children, so their owners
        // are added to the list. An object that turns up twice does no harm, because AddClickable
        // and the check below skip what is already registered.
        foreach (
            var thing in Owner
                .Children.ToArray()
                .Concat(
                    _CustomizableTextureObjects
                        .SelectMany(surface => surface._Renderers)
                        .Select(renderer => renderer.Owner)
                )
                .ToArray()
        )
        {
            AddClickableObject(thing);
            // AddClickableObject turns down what is neither furniture nor a customizable surface.
            // Such an object can still play the attention animation, so it is entered here
            // separately.
            if (thing.Get<ObjectClickableAnimate>() is { } animated && !_AnimatableObjectList.Contains(animated))
                _AnimatableObjectList.Add(animated);
        }
        foreach (var marker in _Markers)
            AddClickable(marker._ClickableObject);
        foreach (var surface in _CustomizableTextureObjects)
            if (surface._Spot != null)
                AddClickable(surface._Spot);
        RefreshMarkers();
    }

    /// <summary>Updates which markers are free.</summary>
    /// <param name="carried">Furniture that is being dragged and therefore takes up no space.</param>
    public void RefreshMarkers(SceneObject? carried = null)
    {
        // The carried piece is left out so that the marker it came from counts as free, and it can
        // be put back there.
        var things = Owner.GetAllBelow<RoomObject>().FindAll(thing => !ReferenceEquals(thing.Owner, carried));
        foreach (var marker in _Markers)
            marker.Init(things);
    }

    /// <summary>
    /// One shared category is enough. A missing item is never accepted.
    /// </summary>
    public bool Takes(ItemData? thing) => thing != null && _RoomItemCategories.Exists(thing.HasCategory);

    public void AddClickableObject(SceneObject thing)
    {
        if (
            thing.Get<ObjectClickable>() is { } clickable
            && (thing.Get<RoomObject>() != null || IsCustomizableWallOrFloor(thing))
        )
            AddClickable(clickable);
    }

    public bool IsCustomizableWallOrFloor(SceneObject thing) => GetCategoryRenderer(thing) != null;

    /// <summary>
    /// Matches the surface's tap spot as well as its renderers, since a tap may land on either.
    /// Returns null for ordinary furniture, which is how IsCustomizableWallOrFloor tells the two
    /// apart.
    /// </summary>
    public CustomizableTextureObject? GetCategoryRenderer(SceneObject thing) =>
        _CustomizableTextureObjects.Find(surface =>
            surface._Spot.OrNull()?.Owner == thing
            || surface._Renderers.Exists(renderer => ReferenceEquals(renderer.Owner, thing))
        );

    public void OnInventoryItemSelected(int[] categories)
    {
        // Has to come first: it also resets mSelectedItemCategory, and would wipe out the new
        // choice if it ran later.
        UnHighlightAllObjects();
        OnInventoryClicked?.Invoke(categories, this);
        // The last of the item's categories that the room accepts wins. For an item with 5, 7 and
        // 9 in a room that accepts 7 and 5, that is 7. FindLast returns 0 if nothing matches, and
        // the pattern turns this into None.
        mSelectedItemCategory = Array.FindLast(categories, _RoomItemCategories.Contains) is > 0 and var chosen
            ? chosen
            : None;
        foreach (var clickable in mObjectClikableList)
            if (
                clickable != null
                && clickable.Get<RoomObject>()?.pUserItemData?.Item?.HasCategory(mSelectedItemCategory) == true
            )
                HighlightObjects(clickable);
        foreach (var marker in _Markers)
            if (marker._Category == mSelectedItemCategory)
                marker.Highlight(true);
        foreach (var surface in _CustomizableTextureObjects)
        {
            if (surface._Spot != null)
                surface._Spot.Owner.Active = surface._Category == mSelectedItemCategory;
            foreach (var clickable in surface.pObjectClickables)
            {
                clickable._Active = surface._Category == mSelectedItemCategory;
                if (clickable._Active)
                    HighlightObjects(clickable);
            }
        }
    }

    public void HighlightObjects(ObjectClickable clickable)
    {
        // Without a builder or a material there is nothing to draw with. An object that is already
        // lit is skipped, because a second rim would replace the first in mRims, and the first
        // could no longer be hidden.
        if (
            mUIRoomBuilder == null
            || mUIRoomBuilder._HighlightMaterial.OrNull() is not { } look
            || mRims.ContainsKey(clickable)
        )
            return;
        var rim = new RimLight();
        // A renderer is left out as soon as one of its materials uses a shader that the builder
        // ignores, even if its other materials don't.
        rim.Show(
            clickable
                .Owner.GetAllBelow<Renderer>()
                .Where(renderer =>
                    !Array.Exists(renderer.Materials, material => mUIRoomBuilder.IsIgnoreShader(material.Shader.Name))
                ),
            mUIRoomBuilder._HighlightShader,
            look
        );
        mRims[clickable] = rim;
    }

    public void UnHighlightAllObjects()
    {
        mSelectedItemCategory = None;
        foreach (var marker in _Markers)
            marker.Highlight(false);
        foreach (var surface in _CustomizableTextureObjects)
            if (surface._Spot != null)
                surface._Spot.Owner.Active = false;
        foreach (var rim in mRims.Values)
            rim.Hide();
        mRims.Clear();
    }

    /// <summary>
    /// Lights every registered object whose name contains the text, with upper and lower case
    /// distinguished. Unlike OnInventoryItemSelected, it leaves the selected category alone.
    /// </summary>
    public void HighlightTutorialItem(string name)
    {
        foreach (var clickable in mObjectClikableList)
            if (clickable != null && clickable.Owner.Name.Contains(name, StringComparison.Ordinal))
            {
                (clickable as DHObjectClickableAnimate)?.Close();
                HighlightObjects(clickable);
            }
    }

    public void OnClick(SceneObject thing)
    {
        mLastHighlight = None;
        if (mUIRoomBuilder != null)
            mUIRoomBuilder.OnRoomObjectClicked();
        DHAnalyticsManager.UpdateAnalyticDataValue(DHAnalyticsManager.ObjectInteractionKey, 1);
        if (mUIRoomBuilder == null)
        {
            // The room isn't being furnished.
        }
        else if (thing.GetAbove<ObjectMarker>() is { } marker)
        {
            // Null stands for no piece making way: the item has to fit beside everything that is
            // already there.
            if (mUIRoomBuilder.HasSpace(null))
            {
                mUIRoomBuilder.OnMarkerSelected(marker);
                OnItemSwapped?.Invoke();
            }
        }
        else if (
            thing.Get<RoomObject>() is { } tapped
            && tapped.pUserItemData?.Item?.HasCategory(mSelectedItemCategory) == true
        )
        {
            // The piece that has to go may be another than the tapped one. If a toy chest is
            // chosen and the tap lands on a vase, the table under the vase is exchanged.
            var rival = TableTop.FindRival(mUIRoomBuilder.pChosenItem, tapped);
            // A small item may find a place on top of the piece. Then nothing leaves the room, so
            // this is tried before the exchange.
            if (TableTop.FindPlace(mUIRoomBuilder.pChosenItem, rival) is { } place)
            {
                mUIRoomBuilder.OnTableSelected(place);
                OnItemSwapped?.Invoke();
            }
            else if (mUIRoomBuilder.HasSpace(rival))
            {
                // The order matters: listeners get the old piece while it is still in the room,
                // then the room drops its tap registration and rim, and only then does the builder
                // exchange it.
                OnSwappingItem?.Invoke(rival.Owner);
                if (rival.Get<ObjectClickable>() is { } clickable)
                    Forget(clickable);
                mUIRoomBuilder.OnRoomObjectSelected(rival);
                OnItemSwapped?.Invoke();
            }
        }
        else if (GetCategoryRenderer(thing) is { } surface && surface._Category == mSelectedItemCategory)
        {
            mUIRoomBuilder.OnTextureObjectSelected(surface);
            OnItemSwapped?.Invoke();
        }
        // Runs after a failed attempt too, so the child has to choose the item again. During the
        // tutorial the lights stay on.
        if (!DollhouseTutorialManager.pIsTutorialPlaying)
            UnHighlightAllObjects();
    }

    /// <summary>Called when a finger goes down on an object in the room.</summary>
    public void OnPress(SceneObject thing)
    {
        if (mUIRoomBuilder != null && thing.Get<RoomObject>() != null)
            mUIRoomBuilder.OnRoomObjectPressed(thing);
    }

    /// <summary>True for markers and for objects that are highlighted as possible targets.</summary>
    public bool IsLit(SceneObject thing) =>
        thing.GetAbove<ObjectMarker>() != null
        || thing.Get<ObjectClickable>() is { } clickable && mRims.ContainsKey(clickable);

    /// <summary>Returns the highlighted target nearest to a point on the screen, or null if none is within reach.</summary>
    public SceneObject? FindTarget(Camera camera, Vector2 point, float reach, SceneObject? except)
    {
        // Leaves out the dragged piece together with everything that stands on it. Markers count
        // as lit even when they aren't highlighted, so the check for active objects is what
        // removes the hidden ones.
        var places = mObjectClikableList.FindAll(clickable =>
            clickable != null
            && (except == null || !clickable.Owner.IsBelow(except))
            && clickable.Owner.IsActive
            && IsLit(clickable.Owner)
        );
        // Wallpaper and flooring have one target for the whole surface, so the point and the reach
        // don't matter for them.
        var surface = _CustomizableTextureObjects.Find(surface => surface._Category == mSelectedItemCategory);
        if (surface != null)
            return surface._Renderers[0].Owner;
        // MinBy returns null for an empty list. The reach is measured on the screen, and a target
        // at exactly that distance is already too far.
        var nearest = places.MinBy(DistanceTo);
        return nearest != null && DistanceTo(nearest) < reach ? nearest.Owner : null;

        float DistanceTo(ObjectClickable clickable)
        {
            var seen = camera.WorldToScreen(clickable.Get<Collider>()?.WorldBox.Center ?? clickable.Transform.Position);
            return Vector2.Distance(new Vector2(seen.X, seen.Y), point);
        }
    }

    public void SetRoomState(List<ItemState>? states) => SavedStates.Apply(Owner, states, ref mObjectWithStates);

    public void PlayHighlightAnimOnRandomObject()
    {
        if (_AnimatableObjectList.Count == 0)
            return;
        var thing = _AnimatableObjectList[Chance.Range(0, _AnimatableObjectList.Count)];
        // The animation starts with closed doors and unlit lamps, so it would undo for a moment what the child has switched on.
        if (thing != null && thing.Owner.GetBelow<Animator>() is { } animator && !animator.GetBool("On"))
            animator.Trigger(_HighlightTrigger);
    }

    // Registers an object for taps. Its own highlight is switched off, since the room highlights its objects itself.
    private void AddClickable(ObjectClickable clickable)
    {
        if (mObjectClikableList.Contains(clickable))
            return;
        clickable._MessageObject = Owner;
        clickable._HighlightMaterial = null;
        mObjectClikableList.Add(clickable);
        if (clickable is ObjectClickableAnimate animated && !_AnimatableObjectList.Contains(animated))
            _AnimatableObjectList.Add(animated);
    }

    /// <summary>
    /// Must run before a piece leaves the room, or the room would keep a reference to it and its
    /// rim would stay in mRims.
    /// </summary>
    private void Forget(ObjectClickable clickable)
    {
        mObjectClikableList.Remove(clickable);
        if (mRims.Remove(clickable, out var rim))
            rim.Hide();
    }
}
