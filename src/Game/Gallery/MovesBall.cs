namespace DEZidaz.Gallery;

/// <summary>A ball that a hand throws again and again; the hand itself is no obstacle.</summary>
public sealed class MovesBall : Component
{
    public Collider _Hand;

    public Vector3 _Throw = new(3, 4, 0);

    public float _Seconds = 3;

    /// <summary>The last thing that it has hit.</summary>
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
