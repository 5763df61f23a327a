namespace DEZidaz;

/// <summary>
/// Non-player character of the village: strolls along a path, walks where it is sent, or follows its leader, and plays a gesture now and
/// then.
/// </summary>
public class VillageFigure : SplineControl
{
    private const float Fade = .25f;
    private const float TurnRadius = .35f;
    private const float Near = .3f;

    /// <summary>Distance in meters at which a figure passes another without hiding it.</summary>
    private const float Width = .9f;

    /// <summary>Seconds for which a gesture without movement is held, such as a pose for a picture.</summary>
    private const float HoldTime = 2;

    /// <summary>Degrees per second at which the figure turns to the camera.</summary>
    private const float TurnSpeed = 240;

    public string _RestClip = "Idle";
    public string _WalkClip = "Walk";

    /// <summary>Clips that are played in turn.</summary>
    public string[] _Gestures;

    /// <summary>Shortest and longest pause between two gestures, in seconds; 0 for no gestures.</summary>
    public Vector2 _GesturePause = new(6, 14);
    public float _WalkSpeed = 1.5f;

    /// <summary>Turns to the camera while standing.</summary>
    public bool _FacesViewer = true;

    /// <summary>Figure that this one follows, or null.</summary>
    public VillageFigure? _Leader;

    /// <summary>Offset from the leader at which this figure stands.</summary>
    public Vector3 _PlaceAtLeader;

    /// <summary>Lead in meters that a walking leader may gain before this figure follows.</summary>
    public float _Patience = 1.5f;

    private string mGesture = "";
    private int mNextGesture;
    private float mPause;
    private float mHold;
    private float mSpeedAfterwards;
    private bool mIsSent;

    protected override void Start()
    {
        base.Start();
        if (Owner.GetBelow<ActivateShadow>() is { } shadow)
            shadow.pQualitySettingsBasedShadow = true;
        mPause = Chance.Range(_GesturePause.X, _GesturePause.Y);
        if (mGesture.Length == 0)
            Show(Speed == 0 ? _RestClip : _WalkClip, 0);
    }

    protected override void Update()
    {
        base.Update();
        if (mGesture.Length > 0)
        {
            mHold -= Clock.Delta;
            if (mHold <= 0 || animation == null || !animation.IsPlaying(mGesture))
                EndGesture();
            return;
        }
        if (mIsSent && mEndReached)
            Arrive();
        if (_Leader != null && !mIsSent)
            FollowLeader(_Leader);
        if (_Gestures.Length == 0 || _GesturePause.Y <= 0 || mIsSent)
            return;
        mPause -= Clock.Delta;
        if (mPause > 0)
            return;
        if (Speed != 0 && IsInTheWay())
            mPause = 1;
        else
            PlayNextGesture();
    }

    public void PlayNextGesture()
    {
        if (_Gestures.Length > 0)
            PlayGesture(_Gestures[mNextGesture++ % _Gestures.Length]);
    }

    /// <summary>Plays a gesture, for which a walking figure stops and turns to the viewer.</summary>
    public void PlayGesture(string clip)
    {
        if (animation == null || animation.Find(clip) is not { } found)
            return;
        if (mGesture.Length == 0)
            mSpeedAfterwards = Speed;
        mGesture = clip;
        Speed = 0;
        var isStill = found.Length == 0;
        mHold = isStill ? HoldTime : float.PositiveInfinity;
        animation.Wrap = isStill ? WrapMode.Clamp : WrapMode.Once;
        animation.CrossFade(clip, Fade);
    }

    public void WalkTo(Vector3 place)
    {
        var start = transform.Position;
        if (Vector3.Distance(start, place) < Near)
            return;
        var end = new SceneObject("Goal");
        end.Transform.Position = place;
        var path = new Spline(0, false, true, false, false);
        path.GeneratePath(transform, end.Transform, TurnRadius, 0, false, start.Y);
        path.GenerateTangents();
        Destroy(end);
        SetSpline(path);
        mIsSent = true;
        mGesture = "";
        Speed = _WalkSpeed;
        Show(_WalkClip, Fade);
    }

    protected override void LateUpdate()
    {
        if (!_FacesViewer || Speed != 0 || Camera.Main is not { } viewer)
            return;
        var way = viewer.Transform.Position - transform.Position;
        transform.Rotation = Maths.TurnTowards(
            transform.Rotation,
            Maths.Look(way with { Y = 0 }),
            TurnSpeed * Clock.Delta
        );
    }

    private void Arrive()
    {
        mIsSent = false;
        Speed = 0;
        mPause = Chance.Range(_GesturePause.X, _GesturePause.Y);
        Show(_RestClip, Fade);
    }

    private void EndGesture()
    {
        mGesture = "";
        mPause = Chance.Range(_GesturePause.X, _GesturePause.Y);
        Speed = mSpeedAfterwards;
        Show(Speed == 0 ? _RestClip : _WalkClip, Fade);
    }

    private void FollowLeader(VillageFigure leader)
    {
        var place = leader.transform.Position + _PlaceAtLeader;
        if (Vector3.Distance(place, transform.Position) > (leader.Speed == 0 ? Near : _Patience))
            WalkTo(place);
    }

    // True if the figure hides a door or the child's avatar from the viewer, in which case a strolling figure doesn't stop for a gesture.
    private bool IsInTheWay()
    {
        if (Camera.Main is not { } viewer)
            return false;
        var eye = viewer.Transform.Position;
        var way = transform.Position - eye;
        if (VillageDoor.Find(new Ray(eye, way + Vector3.UnitY)) != null)
            return true;
        if (VillageChild.pFigure is not { } child)
            return false;
        var look = child.transform.Position - eye;
        return way.Length() < look.Length() && Vector3.Distance(way, new Ray(default, look).At(way.Length())) < Width;
    }

    private void Show(string clip, float fade)
    {
        if (animation == null)
            return;
        animation.Wrap = WrapMode.Loop;
        animation.CrossFade(clip, fade);
    }
}
