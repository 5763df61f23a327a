namespace DEZidaz.Avatar;

/// <summary>
/// Carries a figure over the ground: it stays down on slopes and steps, goes along with platforms, and pushes loose things out of its
/// way.
/// </summary>
internal sealed class Feet(AvatarController figure)
{
    private const string PlatformTag = "Platform";

    /// <summary>Whoever comes down from above more steeply than this doesn't push things.</summary>
    private const float SteepestPush = -.3f;

    /// <summary>Metres above the feet, and further down than a step, at which ground is felt for.</summary>
    private const float SnapProbe = 1;
    private const float SnapExtra = .2f;

    private const float PathStepHeight = .65f;
    private const float PathSlope = 90;

    /// <summary>Degrees a second to which a walker turns on its way.</summary>
    private const float TurnSpeed = 720;

    /// <summary>Limits the speed with which a delayed walker catches up with its path.</summary>
    private const float MostCatchUp = 2;

    private (float Slope, float Step)? mUsualLimits;
    private WalkerSides mSides;
    private double mPlatformTime;

    /// <summary>What it touched in its last move.</summary>
    public Footing Footing { get; } = new();

    public bool IsOnGround => (mSides & WalkerSides.Below) != 0;
    public bool HasBumpedHead => (mSides & WalkerSides.Above) != 0;

    public static bool FindGround(Vector3 from, float depth, out RayHit ground) =>
        PhysicsWorld.Ray(new Ray(from, -Vector3.UnitY), out ground, depth, Utilities.GetGroundRayCheckLayers());

    public void Move(Vector3 way) => mSides = figure.pController.Move(way);

    /// <summary>Follows ground that lies no deeper than a step; true if there is some.</summary>
    public bool StepDown()
    {
        var feet = figure.transform.Position;
        var most = figure._GroundSnapThreshold;
        var gap = feet.Y - Utilities.GetGroundHeight(feet + Vector3.UnitY * SnapProbe, most + 2);
        if (!(gap <= most))
            return false;
        Move(new Vector3(0, -(gap + SnapExtra), 0));
        mSides |= WalkerSides.Below;
        return true;
    }

    /// <summary>On a path it gets over whatever lies there.</summary>
    public void FollowPath(bool isOnPath)
    {
        var walker = figure.pController;
        var (slope, step) = mUsualLimits ??= (walker.SlopeLimit, walker.StepHeight);
        walker.SlopeLimit = isOnPath ? PathSlope : slope;
        walker.StepHeight = isOnPath ? PathStepHeight : step;
    }

    /// <summary>Makes for a point of its path, to which its next move will bring it.</summary>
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

    /// <summary>Gets off whatever takes it along.</summary>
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
