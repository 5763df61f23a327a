namespace DEZidaz.Gallery;

/// <summary>Platform that moves back and forth.</summary>
public sealed class MovesPlatform : Component
{
    public Vector3 _Way = new(3, 0, 0);

    public float _Seconds = 4;

    private Vector3 mStart;

    protected override void Start()
    {
        base.Start();
        mStart = Transform.LocalPosition;
    }

    protected override void Update()
    {
        base.Update();
        var part = Maths.PingPong(Clock.Scene, _Seconds) / _Seconds;
        Transform.LocalPosition = mStart + _Way * (part * part * (3 - 2 * part));
    }
}
