namespace ZVQMiniGames.TraceMode;

/// <summary>An arrow that flies along a stroke and vanishes at its end.</summary>
public class HintArrowScript : Component
{
    /// <summary>Speed at which the arrow turns at corners, in degrees per second.</summary>
    private const float TurnSpeed = 900;

    /// <summary>Bézier curves per second; each leads past one point to the next but one.</summary>
    public float _ArrowSpeed = 2;

    /// <summary>Seconds until the next arrow.</summary>
    public float _SpawnDelay = .6f;

    private Vector3 mPrevPos;

    public void GenerateAnimPath(IReadOnlyList<UiTraceLetterMarker> markers)
    {
        Transform.LocalPosition = markers[0].Transform.LocalPosition;
        mPrevPos = Transform.Position;
        if (markers.Count > 1)
            Face(markers[1].Transform.Position - mPrevPos, 360);
        var seconds = 1 / _ArrowSpeed;
        var isEven = markers.Count % 2 == 0;
        var flight = Owner.Add<AnimPositionBezier>();
        flight._Mode = Mode.FORWARD_ONESHOT;
        flight._MessageObject = Owner;
        flight._GenerateRandomControlPoints = false;
        flight._Keys = new BezierKey[markers.Count / 2 + 1];
        for (var i = 0; i < flight._Keys.Length; i++)
        {
            var point = Math.Min(i * 2, markers.Count - 1);
            var isLast = i == flight._Keys.Length - 1;
            var bend = isLast ? Vector3.Zero : PlaceOf(markers[point + 1]);
            // With an even number of points, a straight line joins the last two in half the time.
            if (isEven && i == flight._Keys.Length - 2)
                bend = (PlaceOf(markers[point]) + bend) / 2;
            flight._Keys[i] = new BezierKey
            {
                _StartPoint = PlaceOf(markers[point]),
                _ControlPointA = bend,
                _ControlPointB = bend,
                _Time = i * seconds - (isLast && isEven ? seconds / 2 : 0),
            };
        }
        flight.Play();
    }

    public void OnAnimDone() => Destroy(Owner);

    protected override void LateUpdate()
    {
        var way = Transform.Position - mPrevPos;
        if (way.AsVector2() == Vector2.Zero)
            return;
        Face(way, TurnSpeed * Clock.Delta);
        mPrevPos = Transform.Position;
    }

    // The arrow's picture points upwards, hence the 90 degrees.
    private void Face(Vector3 way, float mostDegrees)
    {
        var angle = Transform.LocalEuler.Z;
        var turn = Maths.AngleBetween(angle, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90);
        Transform.LocalEuler = new Vector3(0, 0, angle + Maths.MoveTowards(0, turn, mostDegrees));
    }

    private static Vector3 PlaceOf(UiTraceLetterMarker marker) => marker.Transform.Position with { Z = 0 };
}
