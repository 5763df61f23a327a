namespace ZVQMiniGames.TraceMode;

using DEZidaz.Tween;

/// <summary>Pet that runs along the line with the start marker, and dances beside the line when it is complete.</summary>
public class TraceFriend : ZVBehaviour
{
    /// <summary>
    /// Smoothing rate per second with which it follows the marker; then the speeds, in units per second, from which it looks like running
    /// and which it never exceeds.
    /// </summary>
    private const float Haste = 16;
    private const float RunsFrom = 50;
    private const float Fastest = 1800;

    /// <summary>In degrees: facing the viewer, greatest turn from there toward where it runs, and turn per second.</summary>
    private const float Front = 180;
    private const float Side = 60;
    private const float TurnSpeed = 600;

    /// <summary>Scale while it dances beside the line, where there is more room, and growth per second.</summary>
    private const float Large = 1.5f;
    private const float Growth = 2;

    public UIWidget _Marker;
    public SceneObject _DanceFloor;

    /// <summary>Units per meter of the model.</summary>
    public float _Size = 210;

    /// <summary>Position of its feet relative to the marker.</summary>
    public Vector3 _Feet = new(0, -28, 0);

    private Template? mKind;
    private Animator? mMoves;
    private float mTurn = Front;
    private float mGrown = 1;
    private bool mIsDancing;

    /// <summary>Replaces the pet; without a template, there is none.</summary>
    public void Show(Template? kind)
    {
        if (kind == mKind)
            return;
        mKind = kind;
        if (mMoves != null)
            Destroy(mMoves.Owner);
        mMoves = kind == null ? null : kind.Copy(Owner).Get<Animator>();
        Owner.Active = mMoves != null;
        if (mMoves != null)
            mMoves.Owner.PopIn(0, _Size);
    }

    /// <summary>Plays the reaction to a wrong trace.</summary>
    public void ShakeOff()
    {
        if (mMoves != null)
            mMoves.Trigger("Shake");
    }

    public void Dance() => mIsDancing = true;

    protected override void LateUpdate()
    {
        if (mMoves == null)
            return;
        mIsDancing &= !_Marker.pVisible;
        var way = (mIsDancing ? _DanceFloor : _Marker.Owner).Transform.LocalPosition + _Feet - Transform.LocalPosition;
        Transform.LocalPosition = Maths.MoveTowards(
            Transform.LocalPosition,
            Transform.LocalPosition + way * Math.Min(Haste * Clock.Delta, 1),
            Fastest * Clock.Delta
        );
        mGrown = Math.Clamp(mGrown + (mIsDancing ? Growth : -Growth) * Clock.Delta, 1, Large);
        Transform.LocalScale = _Marker.pLocalScale * mGrown;
        var isRunning = way.Length() * Haste > RunsFrom;
        mMoves.Set("Runs", isRunning);
        mMoves.Set("Dances", mIsDancing && !isRunning);
        var front = isRunning ? Front - Side * Math.Clamp(way.X / Math.Abs(way.Y), -1, 1) : Front;
        mTurn += Math.Clamp(front - mTurn, -TurnSpeed * Clock.Delta, TurnSpeed * Clock.Delta);
        mMoves.Transform.LocalRotation = Maths.Turn(0, mTurn, 0);
    }
}
