namespace DEZidaz;

using DEZidaz.Room;

/// <summary>
/// Day and evening at the house, by the child's own clock. In the evening two cameras share the picture: one draws the meadow and the roofs in
/// the moon's light, the other the rooms in that of their lamps.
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

    /// <summary>What is only there in the evening.</summary>
    public SceneObject? _Night;

    /// <summary>Full hours.</summary>
    public int _EveningFrom = 18;
    public int _MorningFrom = 7;

    /// <summary>For pictures: 1 is always day, 2 always evening.</summary>
    public int _Always;

    /// <summary>Seconds between two looks at who is in the room.</summary>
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
    }

    // The inner camera follows the outer one instead of hanging below it: its lamps shine for it alone.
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

    /// <summary>Paints the windows, and says by whose light a piece is seen.</summary>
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
    /// From near, furniture stands on the floor by its shadow. Walls, and what stands on the floor above, would only darken the room, as a rug
    /// would the one below.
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

    // The sun shines through walls: figures and pets of other rooms would darken this one.
    private void ShadeWhoIsHere()
    {
        mNextLook = Clock.Real + LookPause;
        if (DollhouseManager.pZoomedRoom?.Get<BoxCollider>() is not { } room)
            return;
        foreach (var walker in Stage.FindAll<NavigationAgent>())
        {
            var isHere = room.WorldBox.Contains(walker.Transform.Position + Vector3.UnitY);
            foreach (var renderer in walker.Owner.GetAllBelow<Renderer>())
                if (renderer is not FlatRenderer)
                    renderer.CastsShadow = isHere;
        }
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
