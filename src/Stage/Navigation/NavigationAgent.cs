namespace Zidaz;

/// <summary>
/// Navigation agent: walks its object along the shortest path over surfaces and links. The path is calculated as soon
/// as <see cref="Destination"/> is set, so that status and distance are valid immediately, even at speed 0. The object
/// moves at the start of each tick, from its current position.
/// </summary>
public sealed class NavigationAgent : Component
{
    private static readonly List<NavigationAgent> Moving = [];

    private readonly List<NavigationStep> mSteps = [];
    private Vector3 mGoal;
    private Vector3 mLastPosition;
    private NavigationStatus mStatus;
    private int mNext;
    private int mVersion;
    private float mSpeed;

    /// <summary>Maximum speed in meters per second.</summary>
    public float Speed { get; set; } = 3.5f;

    public float Acceleration { get; set; } = 8;

    /// <summary>Rotation speed in degrees per second.</summary>
    public float TurnSpeed { get; set; } = 240;

    /// <summary>Only stored for code that compares with it. The agent itself always walks up to its destination.</summary>
    public float StoppingDistance { get; set; }

    /// <summary>Height of the object above the ground.</summary>
    public float BaseOffset { get; set; }

    /// <summary>Mask of the area types that the agent may enter, with one bit for each number of <see cref="Navigation.Area"/>.</summary>
    public int AreaMask { get; set; } = Navigation.AllAreas;

    public bool IsStopped { get; set; }

    public bool TurnsByItself { get; set; } = true;

    /// <summary>If false, the agent stops at each link until <see cref="CompleteLink"/> is called.</summary>
    public bool CrossesLinks { get; set; } = true;

    /// <summary>Stored, but has no effect: agents don't avoid each other.</summary>
    public float Radius { get; set; } = .5f;

    /// <summary>Stored, but has no effect.</summary>
    public float Height { get; set; } = 2;

    /// <summary>Stored, but has no effect.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Target position. Setting it calculates the path; setting the same one again costs nothing.</summary>
    [NotInScene]
    public Vector3 Destination
    {
        get => HasPath ? mGoal : Feet;
        set
        {
            if (!IsActive || HasPath && value == mGoal && IsFresh || IsOnLink && value == mGoal)
                return;
            mGoal = value;
            HasPath = true;
            Plan();
        }
    }

    /// <summary>True while the agent has a path, even after arrival, until <see cref="ResetPath"/>.</summary>
    public bool HasPath { get; private set; }

    public NavigationStatus Status
    {
        get
        {
            if (HasPath)
                UpdatePath();
            else if (!IsOnSurface)
                return NavigationStatus.Invalid;
            return HasPath ? mStatus : NavigationStatus.Complete;
        }
    }

    /// <summary>Remaining length of the path. Exactly 0 at the destination.</summary>
    public float RemainingDistance
    {
        get
        {
            if (!HasPath)
                return 0;
            UpdatePath();
            return mNext >= mSteps.Count
                ? 0
                : Vector3.Distance(Feet, mSteps[mNext].Position) + mSteps[mNext].RemainingLength;
        }
    }

    /// <summary>The next corner of the path.</summary>
    public Vector3 NextPoint
    {
        get
        {
            if (HasPath)
                UpdatePath();
            return HasPath && mNext < mSteps.Count ? mSteps[mNext].Position : Feet;
        }
    }

    /// <summary>True while the agent is waiting at the start of a link or crossing it.</summary>
    public bool IsOnLink { get; private set; }

    /// <summary>End of the current link, or the agent's own position if it isn't on a link.</summary>
    public Vector3 LinkEnd => IsOnLink ? mSteps[mNext].Position : Feet;

    public bool IsOnSurface =>
        IsActive && !IsOnLink && Spot is { IsKnown: true } spot && Vector3.Distance(spot.Position, Feet) < 1;

    /// <summary>The object that owns the surface or link underfoot.</summary>
    public SceneObject? Ground
    {
        get
        {
            if (IsOnLink)
                return mSteps[mNext].Link!.Owner;
            return Spot is { IsKnown: true } spot ? NavigationGraph.SurfaceOf(spot.Patch).Owner : null;
        }
    }

    /// <summary>Velocity in the last tick, in meters per second.</summary>
    public Vector3 Velocity { get; private set; }

    private Vector3 Feet => Transform.Position - new Vector3(0, BaseOffset, 0);

    private NavigationSpot Spot => NavigationGraph.Nearest(Feet, Navigation.AllAreas);

    /// <summary>True if neither the navigation mesh nor the position of the object has been changed since the path was calculated.</summary>
    private bool IsFresh
    {
        get
        {
            NavigationGraph.Refresh();
            return mVersion == NavigationGraph.Version && Transform.Position == mLastPosition;
        }
    }

    public void ResetPath()
    {
        if (IsOnLink)
            return;
        HasPath = false;
        mSteps.Clear();
        mNext = 0;
        mSpeed = 0;
        Velocity = Vector3.Zero;
    }

    /// <summary>Teleports the agent to the nearest point on a surface and removes its path. Returns false if there is no surface.</summary>
    public bool Warp(Vector3 place)
    {
        IsOnLink = false;
        ResetPath();
        var spot = NavigationGraph.Nearest(place, AreaMask);
        Stand(spot.IsKnown ? spot.Position : place);
        return spot.IsKnown;
    }

    /// <summary>Moves the agent to the end of the current link. Has no effect if it isn't on a link.</summary>
    public void CompleteLink()
    {
        if (!IsOnLink)
            return;
        IsOnLink = false;
        Stand(mSteps[mNext++].Position);
        if (mVersion != NavigationGraph.Version)
            Plan();
    }

    internal static void MoveAll(float seconds)
    {
        foreach (var component in SceneIndex.OfType(typeof(NavigationAgent)))
            if (component.IsActive)
                Moving.Add((NavigationAgent)component);
        Moving.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
        foreach (var agent in Moving)
            agent.Move(seconds);
        Moving.Clear();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        IsOnLink = false;
        ResetPath();
    }

    /// <summary>Recalculates the path if something has changed.</summary>
    private void UpdatePath()
    {
        if (!IsOnLink && !IsFresh)
            Plan();
    }

    private void Plan()
    {
        if (IsOnLink)
        {
            // The new path is calculated at the end of the link.
            mVersion = -1;
            return;
        }
        NavigationGraph.Refresh();
        mStatus = Pathfinder.Find(Feet, mGoal, AreaMask, mSteps);
        mNext = 0;
        mVersion = NavigationGraph.Version;
        mLastPosition = Transform.Position;
        SkipReached();
    }

    private void Move(float seconds)
    {
        Velocity = Vector3.Zero;
        if (!HasPath)
            return;
        UpdatePath();
        if (IsStopped || Speed <= 0 || mNext >= mSteps.Count || IsOnLink && !CrossesLinks)
        {
            mSpeed = 0;
            return;
        }
        var before = Transform.Position;
        // Slows down in time for the end of the path.
        mSpeed = Math.Min(
            Math.Min(mSpeed + Acceleration * seconds, Speed),
            MathF.Sqrt(2 * Acceleration * RemainingDistance) + .05f
        );
        var way = mSpeed * seconds;
        while (way > 0 && mNext < mSteps.Count)
        {
            var step = mSteps[mNext];
            if (step.Link is not null && !IsOnLink)
            {
                IsOnLink = true;
                if (!CrossesLinks)
                    break;
            }
            var feet = Feet;
            var goal = step.Position;
            var left = Vector3.Distance(feet, goal);
            if (left <= way)
            {
                way = way - left;
                IsOnLink = false;
                Stand(goal);
                mNext++;
                continue;
            }
            var position = feet + (goal - feet) * (way / left);
            Stand(IsOnLink ? position : position with { Y = step.Surface.Grid.HeightAt(position) });
            way = 0;
        }
        Velocity = (Transform.Position - before) / seconds;
        if (TurnsByItself)
            Turn(Velocity with { Y = 0 }, seconds);
    }

    private void Turn(Vector3 way, float seconds)
    {
        if (way.LengthSquared() < 1e-6f)
            return;
        var goal = Maths.Look(way);
        var angle = Maths.Angle(Transform.Rotation, goal);
        Transform.Rotation =
            angle < .01f ? goal : Quaternion.Slerp(Transform.Rotation, goal, Math.Min(TurnSpeed * seconds / angle, 1));
    }

    private void SkipReached()
    {
        while (
            mNext < mSteps.Count
            && mSteps[mNext].Link is null
            && Vector3.DistanceSquared(mSteps[mNext].Position, Feet) < 1e-8f
        )
            mNext++;
    }

    private void Stand(Vector3 feet)
    {
        Transform.Position = feet + new Vector3(0, BaseOffset, 0);
        mLastPosition = Transform.Position;
    }
}
