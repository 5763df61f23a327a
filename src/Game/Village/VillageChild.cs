namespace DEZidaz;

/// <summary>The child's own figure in the village: comes out of the door by which it left, and looks at the child when it rests.</summary>
public class VillageChild : ZVBehaviour
{
    private const float TurnSpeed = 240;

    public Transform? _Start;
    public VillageManager? _Village;

    /// <summary>Seconds that it rests before it turns round.</summary>
    public float _Rest = .8f;

    /// <summary>Keys lead it no further than this, as x and z: from the open sea it finds no way back.</summary>
    public Vector2 _From;
    public Vector2 _To;

    private bool mIsLevelReady;
    private bool mIsHere;
    private float mResting;

    /// <summary>Null until it has come.</summary>
    [Living]
    public static AvatarController? pFigure =>
        AvAvatar.pObject != null && AvAvatar.pObject.Get<AvatarController>() is { pIsWaiting: false } figure
            ? figure
            : null;

    public void OnLevelReady() => mIsLevelReady = true;

    protected override void Update()
    {
        if (!mIsHere && mIsLevelReady && AvAvatar.pObject != null && AvatarData.pIsReady)
            Arrive();
        if (!mIsHere || pFigure is not { } figure)
            return;
        if (figure.mSpline is null && figure.pState != AvatarState.NONE)
            KeepInSight(figure.transform);
        mResting = figure.pState == AvatarState.IDLE && figure.mSpline is null ? mResting + Clock.Delta : 0;
        if (mResting > _Rest && Camera.Main is { } viewer)
            LookAt(figure.transform, viewer);
    }

    /// <summary>The figure outlives the village, and must not stand about in the next scene.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        AvAvatar.SetOnlyAvatarActive(false);
    }

    private void Arrive()
    {
        mIsHere = true;
        var spot = AvAvatar.pStartLocation is { Length: > 0 } name ? Stage.Find(name) : null;
        AvAvatar.pStartLocation = null;
        if (
            spot != null
            && Stage.FindAll<VillageDoor>().Find(door => ReferenceEquals(door._Spot, spot.Transform)) is { } exit
        )
        {
            exit.LetOut();
            if (_Village != null)
                _Village.Learn(exit);
        }
        var place = spot == null ? _Start : spot.Transform;
        if (place != null)
            AvAvatar.SetPosition(place);
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.PlayCannedAnim("Wave");
        if (_Village != null)
            _Village.WatchPage();
    }

    private void KeepInSight(Transform figure)
    {
        var place = figure.Position;
        var x = Math.Clamp(place.X, _From.X, _To.X);
        var z = Math.Clamp(place.Z, _From.Y, _To.Y);
        if (x != place.X || z != place.Z)
            figure.Position = new Vector3(x, place.Y, z);
    }

    private static void LookAt(Transform figure, Camera viewer)
    {
        var way = viewer.Transform.Position - figure.Position;
        figure.Rotation = Maths.TurnTowards(figure.Rotation, Maths.Look(way with { Y = 0 }), TurnSpeed * Clock.Delta);
    }
}
