namespace Zidaz;

using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

/// <summary>
/// Rigid body in the simulation: a moving body with all its colliders, or a single static collider. Follows its object
/// when code moves it, and otherwise moves the object.
/// </summary>
internal sealed class SimulatedBody
{
    /// <summary>State of a collider when its shapes were created, with its transformation relative to the object.</summary>
    private readonly record struct Member(ColliderBase Collider, int Version, Matrix4x4 Place);

    private readonly Transform mTransform;
    private readonly bool mIsFlat;
    private readonly Dictionary<ulong, ColliderBase> mShapes = [];
    private List<Member> mMembers = [];
    private List<Member> mSpare = [];
    private Vector3 mCenter;
    private Vector3 mLastPosition;
    private Quaternion mLastRotation;

    public SimulatedBody(Jitter2.World world, Component holder, bool isFlat)
    {
        Rigid = world.CreateRigidBody();
        mTransform = holder.Transform;
        mIsFlat = isFlat;
        Body = holder as BodyBase;
        Rigid.Tag = this;
        Rigid.Damping = (0, .001f);
        // Continuous collision detection, without which objects that fall from a few meters would pass through the ground.
        Rigid.EnableCcd = Body is not null && !isFlat;
        if (Body is null)
            Rigid.MotionType = MotionType.Static;
        // Restricting z as well would make the solver divide by 0 in contacts with spheres. SyncToObject corrects small deviations.
        if (isFlat)
            Rigid.AllowedMotion = MotionAxes.Linear | MotionAxes.AngularZ;
    }

    public RigidBody Rigid { get; }

    /// <summary>The component of a moving body, or null for a static collider.</summary>
    public BodyBase? Body { get; }

    public IEnumerable<ColliderBase> Colliders => mMembers.Select(member => member.Collider);

    public Vector3 Velocity
    {
        get => Rigid.Velocity.UnsafeAs<Vector3>();
        set => Rigid.Velocity = JVector.UnsafeFrom(value);
    }

    /// <summary>Angular velocity in radians per second.</summary>
    public Vector3 AngularVelocity
    {
        get => Rigid.AngularVelocity.UnsafeAs<Vector3>();
        set => Rigid.AngularVelocity = JVector.UnsafeFrom(value);
    }

    public void Push(Vector3 force, Vector3 torque)
    {
        Rigid.AddForce(JVector.UnsafeFrom(force), wakeup: true);
        if (torque != Vector3.Zero)
            Rigid.Torque += JVector.UnsafeFrom(torque);
    }

    /// <summary>Returns the collider that was involved in a contact, or null.</summary>
    public static ColliderBase? Find(RigidBody rigid, ArbiterKey key) =>
        rigid.Tag is SimulatedBody body
        && (body.mShapes.TryGetValue(key.Key1, out var collider) || body.mShapes.TryGetValue(key.Key2, out collider))
            ? collider
            : null;

    public static ColliderBase? Find(RigidBodyShape shape) =>
        shape.RigidBody?.Tag is SimulatedBody body && body.mShapes.TryGetValue(shape.ShapeId, out var collider)
            ? collider
            : null;

    /// <summary>Updates the list of colliders. Returns false if neither they nor their relative positions have changed.</summary>
    public bool UpdateColliders(List<ColliderBase> colliders)
    {
        var toPlace =
            Matrix4x4.CreateTranslation(-mTransform.Position)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(mTransform.Rotation));
        mSpare.Clear();
        foreach (var collider in colliders)
            mSpare.Add(new Member(collider, collider.ShapeVersion, collider.Transform.World * toPlace));
        (mMembers, mSpare) = (mSpare, mMembers);
        if (mMembers.Count != mSpare.Count)
            return true;
        for (var i = 0; i < mMembers.Count; i++)
        {
            var now = mMembers[i];
            var old = mSpare[i];
            if (
                !ReferenceEquals(now.Collider, old.Collider)
                || now.Version != old.Version
                || !IsNear(now.Place, old.Place)
            )
                return true;
        }
        return false;
    }

    /// <summary>Creates the shapes with <see cref="ShapeMaker"/>, relative to the center of all colliders, about which the body rotates.</summary>
    public void Build()
    {
        Rigid.ClearShapes(MassInertiaUpdateMode.Preserve);
        var box = default(Bounds?);
        foreach (var member in mMembers)
            box = box?.Including(member.Collider.ContactBox) ?? member.Collider.ContactBox;
        var rotation = Quaternion.Conjugate(mTransform.Rotation);
        mCenter =
            Body is null || box == null
                ? Vector3.Zero
                : Vector3.Transform(Flatten(box.Value.Center - mTransform.Position), rotation);
        var middle = Flatten(mTransform.Position + Vector3.Transform(mCenter, mTransform.Rotation));
        mShapes.Clear();
        foreach (var member in mMembers)
        {
            foreach (var shape in ShapeMaker.Make(member.Collider, middle, rotation, isMoving: Body is not null))
            {
                Rigid.AddShape(shape, MassInertiaUpdateMode.Preserve);
                mShapes[shape.ShapeId] = member.Collider;
            }
        }
        if (Body is not null)
            SetMass(Math.Max(Body.Mass, 1e-3f));
        mLastPosition = new Vector3(float.NaN);
    }

    private void SetMass(float mass)
    {
        if (mShapes.Count > 0)
        {
            try
            {
                Rigid.SetMassInertia(mass);
                return;
            }
            // Shapes may be almost empty, for example while an object grows.
            catch (InvalidOperationException) { }
        }
        Rigid.SetMassInertia(JSymmetricMatrix.Identity, mass, setAsInverse: false);
    }

    /// <summary>Moves the rigid body to the object if code has moved it since the last step.</summary>
    public void SyncFromObject()
    {
        var position = mTransform.Position;
        var rotation = mTransform.Rotation;
        if (position == mLastPosition && rotation == mLastRotation)
            return;
        mLastPosition = position;
        mLastRotation = rotation;
        Rigid.Position = JVector.UnsafeFrom(Flatten(position + Vector3.Transform(mCenter, rotation)));
        Rigid.Orientation = JQuaternion.UnsafeFrom(rotation);
    }

    /// <summary>Moves the object to the position calculated by the simulation.</summary>
    public void SyncToObject()
    {
        if (!Rigid.IsActive)
            return;
        var rotation = Rigid.Orientation.UnsafeAs<Quaternion>();
        var position = Rigid.Position.UnsafeAs<Vector3>() - Vector3.Transform(mCenter, rotation);
        if (mIsFlat)
        {
            if (MathF.Abs(position.Z) > 1e-3f)
                Rigid.Position = Rigid.Position with { Z = 0 };
            if (Rigid.Velocity.Z != 0)
                Rigid.Velocity = Rigid.Velocity with { Z = 0 };
            position.Z = mTransform.Position.Z;
        }
        mTransform.Position = position;
        mTransform.Rotation = rotation;
        mLastPosition = mTransform.Position;
        mLastRotation = mTransform.Rotation;
    }

    private Vector3 Flatten(Vector3 point) => mIsFlat ? point with { Z = 0 } : point;

    private static bool IsNear(in Matrix4x4 a, in Matrix4x4 b)
    {
        for (var row = 0; row < 4; row++)
            if (Vector4.DistanceSquared(a[row], b[row]) > 1e-6f * (1 + a[row].LengthSquared()))
                return false;
        return true;
    }
}
