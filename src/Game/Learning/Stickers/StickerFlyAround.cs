namespace ZVQMiniGames.TraceMode;

/// <summary>Animates a sticker that flies around in curves, facing its direction, and leaves the screen.</summary>
public class StickerFlyAround : Component
{
    private const float Outside = 50;

    /// <summary>Speed at which the sticker turns toward its direction, in degrees per second.</summary>
    private const float TurnSpeed = 720;

    public Rect _AnimRect;
    public int _NumControlPoints = 1;
    public float _MinDistanceBetweenPoints = 50;

    /// <summary>Speed in units per second.</summary>
    public float _Speed = 120;
    public bool _ApplyScale = true;
    public MinMax _ScaleFactor = new(.5f, 1.5f);

    private readonly List<Vector3> mControlPoints = [];
    private Vector3 mPrevPos;

    protected override void OnCreate() => mPrevPos = Transform.Position;

    protected override void Update()
    {
        var way = Transform.Position - mPrevPos;
        if (way == Vector3.Zero)
            return;
        var angle = Transform.LocalEuler.Z;
        var turn = Maths.AngleBetween(angle, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90);
        Transform.LocalEuler = new Vector3(0, 0, angle + Maths.MoveTowards(0, turn, TurnSpeed * Clock.Delta));
        mPrevPos = Transform.Position;
    }

    /// <summary>Starts the animation. Returns the time at which the sticker has left the screen.</summary>
    public float StartAnim(float startTime)
    {
        if (_NumControlPoints <= 0 || _AnimRect.Width <= 0 || _AnimRect.Height <= 0)
            return startTime;
        if (_ApplyScale && Owner.GetBelow<Image>() is { } image)
            Grow(image.Owner, startTime);
        ChoosePoints();
        var seconds = Vector3.Distance(mControlPoints[0], mControlPoints[^1]) / _Speed / (mControlPoints.Count - 1);
        var flight = Owner.Add<AnimPositionBezier>();
        flight._Keys =
        [
            .. mControlPoints.Select(
                (point, i) => new BezierKey { _StartPoint = point, _Time = startTime + i * seconds }
            ),
        ];
        flight._Mode = Mode.FORWARD_ONESHOT;
        flight._MessageObject = Owner;
        flight.Play();
        return flight._Keys[^1]._Time;
    }

    public void OnAnimDone()
    {
        if (Owner.GetBelow<Image>() is { } image)
            image.Color = image.Color.WithAlpha(0);
    }

    private void Grow(SceneObject grown, float startTime)
    {
        var animation = grown.Add<AnimScale>();
        var size = grown.Transform.LocalScale;
        animation._Keys =
        [
            new ScaleKey { _Time = startTime, _Keys = size },
            new ScaleKey { _Time = startTime + .5f, _Keys = size * _ScaleFactor.GetRandomValue() },
        ];
        animation._Mode = Mode.FORWARD_ONESHOT;
        animation.Play();
    }

    private void ChoosePoints()
    {
        mControlPoints.Clear();
        mControlPoints.Add(Transform.Position);
        for (var i = 1; i <= _NumControlPoints; i++)
        {
            var point = Transform.Position;
            // Limits the attempts, since a small rectangle may contain no point that is far enough away.
            for (
                var tries = 0;
                tries < 50 && Vector3.Distance(point, mControlPoints[^1]) < _MinDistanceBetweenPoints;
                tries++
            )
                point =
                    i == _NumControlPoints
                        ? OutsidePoint()
                        : new Vector3(
                            Chance.Range(_AnimRect.X, _AnimRect.X + _AnimRect.Width),
                            Chance.Range(_AnimRect.Y, _AnimRect.Y + _AnimRect.Height),
                            Transform.Position.Z
                        );
            mControlPoints.Add(point);
        }
    }

    private Vector3 OutsidePoint()
    {
        var side = Chance.Value < .5f ? -1 : 1;
        return Chance.Value < .5f
            ? new Vector3(
                side * (Screen.Width + Outside),
                Chance.Range(-Screen.Height, Screen.Height),
                Transform.Position.Z
            )
            : new Vector3(
                Chance.Range(-Screen.Width, Screen.Width),
                side * (Screen.Height + Outside),
                Transform.Position.Z
            );
    }
}
