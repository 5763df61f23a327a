namespace DEZidaz.Avatar;

/// <summary>
/// Ground movement of an avatar: keeps it on slopes and steps, takes it along with platforms, and pushes loose objects out of its way.
/// </summary>
internal sealed class Feet(AvatarController figure)
{
    private const string PlatformTag = "Platform";

    /// <summary>Vertical part of the direction below which an avatar, coming from above, doesn't push objects.</summary>
    private const float SteepestPush = -.3f;

    /// <summary>Height above the feet in meters from which the ground is probed.</summary>
    private const float SnapProbe = 1;

    /// <summary>Distance in meters by which a step down goes further than the ground.</summary>
    private const float SnapExtra = .2f;

    private const float PathStepHeight = .65f;
    private const float PathSlope = 90;

    /// <summary>Degrees per second at which a walker turns along its path.</summary>
    private const float TurnSpeed = 720;

    /// <summary>Greatest speed at which a delayed walker catches up with its path, as a multiple of its usual speed.</summary>
    private const float MostCatchUp = 2;

    private (float Slope, float Step)? mUsualLimits;
    private WalkerSides mSides;
    private double mPlatformTime;

    /// <summary>Surfaces that the avatar touched in its last move.</summary>
    public Footing Footing { get; } = new();

    public bool IsOnGround => (mSides & WalkerSides.Below) != 0;
    public bool HasBumpedHead => (mSides & WalkerSides.Above) != 0;

    public static bool FindGround(Vector3 from, float depth, out RayHit ground) =>
        PhysicsWorld.Ray(new Ray(from, -Vector3.UnitY), out ground, depth, Utilities.GetGroundRayCheckLayers());

    public void Move(Vector3 way) => mSides = figure.pController.Move(way);

    /// <summary>Moves the avatar down onto ground that is no deeper than a step. Returns true if there is some.</summary>
    public bool StepDown()
    {
        var feet = figure.transform.Position;
        var most = figure._GroundSnapThreshold;
        // A pet that lies there must not lift the avatar.
        Utilities.GetSolidGround(feet + Vector3.UnitY * SnapProbe, most + 2, out var ground, out _);
        var gap = feet.Y - ground;
        if (!(gap <= most))
            return false;
        Move(new Vector3(0, -(gap + SnapExtra), 0));
        mSides |= WalkerSides.Below;
        return true;
    }

    /// <summary>Raises the limits for slopes and steps on a path, so that the avatar gets over whatever lies there.</summary>
    public void FollowPath(bool isOnPath)
    {
        var walker = figure.pController;
        var (slope, step) = mUsualLimits ??= (walker.SlopeLimit, walker.StepHeight);
        walker.SlopeLimit = isOnPath ? PathSlope : slope;
        walker.StepHeight = isOnPath ? PathStepHeight : step;
    }

    /// <summary>Sets direction and speed so that the next move leads to a point of the path.</summary>
    public void HeadFor(Vector3 point)
    {
        var place = figure.transform;
        var way = figure.GetWayOnGround(point);
        if (way.LengthSquared() > 1e-8f && !figure.pPlayerDragging)
            place.Rotation = Maths.TurnTowards(place.Rotation, Maths.Look(way), TurnSpeed * Clock.Delta);
        var velocity = way / Clock.Delta;
        var most = MathF.Abs(figure.Speed) * MostCatchUp;
        if (velocity.Length() > most)
            velocity *= most / velocity.Length();
        figure.pVelocity = velocity with { Y = figure.pVelocity.Y };
    }

    public void Touch(WalkerContact contact)
    {
        if (contact.Object.Tag == PlatformTag)
            StepOnto(contact.Object);
        else if (figure.transform.Parent != null && mPlatformTime != Clock.Game)
            LeaveCarrier();
        Footing.Touch(contact.Normal, contact.Object.Tag == "NoOrient");
        if (contact.Body != null && !contact.Body.IsKinematic)
            Push(contact.Body, contact);
    }

    /// <summary>Detaches the avatar from whatever carries it.</summary>
    public void LeaveCarrier()
    {
        if (figure.transform.Parent == null)
            return;
        if (figure.pIsPlayer)
            AvAvatar.SetParentTransform(null);
        else
            figure.Owner.SetParent(null);
    }

    private void StepOnto(SceneObject platform)
    {
        mPlatformTime = Clock.Game;
        if (ReferenceEquals(figure.Owner.Parent, platform))
            return;
        if (figure.pIsPlayer)
            AvAvatar.SetParentTransform(platform.Transform);
        else
            figure.Owner.SetParent(platform);
    }

    private void Push(Body body, WalkerContact contact)
    {
        var tag = contact.Object.Tag;
        if (
            contact.Direction.Y < SteepestPush
            || tag == "Projectile"
            || tag.StartsWith("PowerBall", StringComparison.Ordinal)
            || tag.StartsWith("Draggable", StringComparison.Ordinal)
        )
            return;
        body.Velocity = contact.Direction with { Y = 0 } * (figure.pCurrentStateData?._PushPower ?? 0);
        contact.Object.Send("OnPushed", figure.Owner);
    }
}
