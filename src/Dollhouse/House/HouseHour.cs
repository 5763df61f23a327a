namespace DEZidaz;

using DEZidaz.Room;

/// <summary>
/// Lighting of the house by the local time of day. In the evening two cameras draw each frame: one renders the meadow and the roofs in
/// moonlight, the other the rooms in lamplight.
/// </summary>
public class HouseHour : Component
{
    private const int Rug = 657;
    private const int Outdoors = 20;

    private static readonly Color DayPane = new(.74f, .97f, 1.12f);
    private static readonly Color NightPane = new(.3f, .36f, .78f);
    private static readonly Color NightGlass = new(1.25f, 1.08f, .62f);

    public DollhouseManager _DollhouseManager;
    public Camera _Outside;
    public Camera _Inside;
    public Light _Sun;
    public Surroundings _Sky;
    public SceneObject _Meadow;

    /// <summary>Objects that only appear in the evening.</summary>
    public SceneObject? _Night;

    /// <summary>Hour at which the evening begins.</summary>
    public int _EveningFrom = 18;

    /// <summary>Hour at which the day begins.</summary>
    public int _MorningFrom = 7;

    /// <summary>Fixes the time of day for screenshots: 1 is always day, 2 always evening.</summary>
    public int _Always;

    /// <summary>Interval at which the shadows of characters are updated, in seconds.</summary>
    private const float LookPause = .2f;

    private bool mIsEvening;
    private double mNextLook;

    protected override void OnCreate()
    {
        base.OnCreate();
        var hour = ServerTime.pCurrentTime.ToLocalTime().Hour;
        mIsEvening = _Always == 0 ? hour >= _EveningFrom || hour < _MorningFrom : _Always == 2;
        _DollhouseManager.OnDollhouseUpdated += OnUpdated;
        _DollhouseManager.OnDollhouseCameraUpdated += OnCameraUpdated;
        foreach (var renderer in _Meadow.GetAllBelow<Renderer>())
            renderer.CastsShadow = false;
        _Inside.Owner.Active = mIsEvening;
        if (_Night != null)
            _Night.Active = mIsEvening;
        if (!mIsEvening)
            return;
        SetLayer(_Meadow);
        if (_Night != null)
            SetLayer(_Night);
        _Outside.Layers = new LayerMask(1 << Outdoors);
        _Inside.Layers = new LayerMask(~(1 << Outdoors));
        _Sun.Color = new Color(.62f, .7f, 1);
        _Sun.Strength = .5f;
        _Sky.SkyTop = new Color(.1f, .14f, .42f);
        _Sky.SkyLow = new Color(.5f, .46f, .78f);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _DollhouseManager.OnDollhouseUpdated -= OnUpdated;
        _DollhouseManager.OnDollhouseCameraUpdated -= OnCameraUpdated;
        // The avatar moves on to the next scene, where it needs its shadow again.
        if (AvAvatar.pObject.OrNull() is { } child)
            Shade(child, true);
    }

    // Copies the outer camera's view to the inner one, which isn't its child, since the lamps below a camera shine only for that one.
    protected override void LateUpdate()
    {
        if (!mIsEvening)
        {
            if (_Sun.HasShadows && Clock.Real >= mNextLook)
                ShadeWhoIsHere();
            return;
        }
        _Inside.Transform.Position = _Outside.Transform.Position;
        _Inside.Transform.Rotation = _Outside.Transform.Rotation;
        _Inside.FieldOfView = _Outside.FieldOfView;
    }

    /// <summary>Tints the windows for the time of day, and assigns a piece of the house to the outdoor or the indoor lighting.</summary>
    public void Fit(SceneObject piece, bool isOutdoors)
    {
        if (mIsEvening && isOutdoors)
            SetLayer(piece);
        foreach (var renderer in piece.GetAllBelow<Renderer>(true))
        {
            renderer.CastsShadow = false;
            if (renderer.Owner.Name is "Pane" or "Glass" && renderer.Material.OrNull() is { } glass)
                glass.Color =
                    !mIsEvening ? DayPane
                    : renderer.Owner.Name == "Glass" ? NightGlass
                    : NightPane;
        }
    }

    /// <summary>
    /// Called when the camera zooms in or out. In a close-up, only furniture of the visible room casts shadows: those of walls, rugs and
    /// things on the floor above would just darken the rooms below.
    /// </summary>
    public void OnCameraUpdated(bool isNear)
    {
        _Sun.HasShadows = isNear && !mIsEvening;
        if (!_Sun.HasShadows || DollhouseManager.pZoomedRoom is not { } room)
            return;
        foreach (var other in _DollhouseManager.pRoomDict.Values.SelectMany(rooms => rooms))
        foreach (var thing in other._Object.GetAllBelow<RoomObject>())
            if (!ReferenceEquals(thing.Owner, other._Object))
                foreach (var renderer in thing.Owner.GetAllBelow<Renderer>())
                    renderer.CastsShadow =
                        ReferenceEquals(other._Object, room) && thing.pUserItemData?.Item?.HasCategory(Rug) != true;
    }

    // Lets only characters and pets in the visible room cast shadows. The sun shines through walls, so others would darken it, too.
    private void ShadeWhoIsHere()
    {
        mNextLook = Clock.Real + LookPause;
        if (DollhouseManager.pZoomedRoom?.Get<BoxCollider>() is not { } room)
            return;
        foreach (var walker in Stage.FindAll<NavigationAgent>())
            Shade(walker.Owner, room.WorldBox.Contains(walker.Transform.Position + Vector3.UnitY));
    }

    private static void Shade(SceneObject walker, bool castsShadow)
    {
        foreach (var renderer in walker.GetAllBelow<Renderer>())
            if (renderer is not FlatRenderer)
                renderer.CastsShadow = castsShadow;
    }

    private void OnUpdated(SceneObject? room, int floor)
    {
        foreach (var one in _DollhouseManager.pRoomDict.Values.SelectMany(rooms => rooms))
            Fit(one._Object, false);
        foreach (var stairs in _DollhouseManager.pStairs)
            Fit(stairs, false);
    }

    private static void SetLayer(SceneObject thing)
    {
        thing.Layer = Outdoors;
        foreach (var child in thing.Children.ToArray())
            SetLayer(child);
    }
}
