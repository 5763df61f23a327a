namespace DEZidaz;

/// <summary>
/// Controls the avatar in the village: it comes out of the door through which it left, and turns to the viewer when it rests.
/// </summary>
public class VillageChild : ZVBehaviour
{
    private const float TurnSpeed = 240;

    public Transform? _Start;
    public VillageManager? _Village;

    /// <summary>Seconds of rest after which the avatar turns to the viewer.</summary>
    public float _Rest = .8f;

    /// <summary>Smallest x and z that the avatar can reach: it wouldn't find its way back from the open sea.</summary>
    public Vector2 _From;

    /// <summary>Largest x and z that the avatar can reach.</summary>
    public Vector2 _To;

    private bool mIsLevelReady;
    private bool mIsHere;
    private float mResting;

    /// <summary>The avatar, or null until it has arrived.</summary>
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

    /// <summary>Hides the avatar, which survives scene changes and must not stand about in the next scene.</summary>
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
            exit.LetOut();
        var place = spot == null ? _Start : spot.Transform;
        if (place != null)
            AvAvatar.SetPosition(place);
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.PlayCannedAnim("Wave");
        if (_Village == null)
            return;
        if (spot == null)
            _Village.WatchPage();
        else
            _Village.ComeHome();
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
