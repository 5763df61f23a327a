namespace DEZidaz.Gallery;

/// <summary>
/// Ball that is thrown again and again in the debug scene for physics and movement. The hand that throws it is no obstacle.
/// </summary>
public sealed class MovesBall : Component
{
    public Collider _Hand;

    public Vector3 _Throw = new(3, 4, 0);

    public float _Seconds = 3;

    /// <summary>Name of the object that it has hit last.</summary>
    public string pHit { get; private set; } = "";

    private Body mBody;
    private Vector3 mStart;
    private float mLeft;

    protected override void Start()
    {
        base.Start();
        mBody = Owner.Get<Body>()!;
        mStart = Transform.Position;
        PhysicsWorld.Ignore(_Hand, Owner.Get<Collider>()!);
    }

    protected override void Update()
    {
        base.Update();
        mLeft -= Clock.Delta;
        if (mLeft > 0)
            return;
        mLeft = _Seconds;
        Transform.Position = mStart;
        mBody.Velocity = _Throw;
        mBody.AddTorque(new Vector3(0, 0, -2));
    }

    protected override void OnContact(Collider other)
    {
        base.OnContact(other);
        pHit = other.Name;
    }
}
