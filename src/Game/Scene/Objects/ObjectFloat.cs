namespace DEZidaz;

/// <summary>Makes an object bob about its place.</summary>
public class ObjectFloat : ZVBehaviour
{
    /// <summary>Oscillations per second on each axis.</summary>
    public Vector3 _Speed;

    /// <summary>Amplitude on each axis.</summary>
    public Vector3 _Distance;
    public bool _Active = true;

    /// <summary>Makes every call of <see cref="OnStateChange"/> toggle the state, whatever its argument.</summary>
    public bool _NegateSwitch;

    /// <summary>Moves in the space of its parent.</summary>
    public bool _Relative;

    private Vector3 mStartPosition;

    protected override void Start()
    {
        base.Start();
        mStartPosition = _Relative ? transform.LocalPosition : transform.Position;
    }

    protected override void Update()
    {
        if (!_Active)
            return;
        var turn = Clock.Scene * MathF.Tau;
        var place =
            mStartPosition
            - new Vector3(Swing(_Speed.X, _Distance.X), Swing(_Speed.Y, _Distance.Y), Swing(_Speed.Z, _Distance.Z));
        if (_Relative)
            transform.LocalPosition = place;
        else
            transform.Position = place;

        float Swing(float speed, float distance) => speed == 0 ? 0 : MathF.Cos(speed * turn) * distance;
    }

    public void OnStateChange(bool switchOn) => _Active = _NegateSwitch ? !_Active : switchOn;
}
