namespace Zidaz;

/// <summary>
/// Walks its object over surfaces and links. The path is there as soon as <see cref="Destination"/> is set, so that status and
/// distance hold at once, also at speed 0. It moves at the beginning of a tick, from wherever the object stands by then.
/// </summary>
public sealed class NavigationAgent : Component
{
    private static readonly List<NavigationAgent> Moving = [];

    private readonly List<NavigationStep> mSteps = [];
    private Vector3 mGoal;
    private Vector3 mLastPlace;
    private NavigationStatus mStatus;
    private int mNext;
    private int mVersion;
    private float mSpeed;

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; } = 3.5f;

    public float Acceleration { get; set; } = 8;

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; set; } = 240;

    /// <summary>Kept for code that compares with it; the agent itself walks on to the goal.</summary>
    public float StoppingDistance { get; set; }

    /// <summary>How high the object stands above the ground.</summary>
    public float BaseOffset { get; set; }

    /// <summary>Where it may go: a bit for each number of <see cref="Navigation.Area"/>.</summary>
    public int AreaMask { get; set; } = Navigation.AllAreas;

    public bool IsStopped { get; set; }

    public bool TurnsByItself { get; set; } = true;

    /// <summary>Otherwise it waits at each link for <see cref="CompleteLink"/>.</summary>
    public bool CrossesLinks { get; set; } = true;

    /// <summary>Kept, without effect: agents walk through each other.</summary>
    public float Radius { get; set; } = .5f;

    /// <summary>Kept, without effect.</summary>
    public float Height { get; set; } = 2;

    /// <summary>Kept, without effect.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Setting it finds the path; the same one again costs nothing.</summary>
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

    /// <summary>Also at the goal, until <see cref="ResetPath"/>.</summary>
    public bool HasPath { get; private set; }

    public NavigationStatus Status
    {
        get
        {
            if (HasPath)
                Follow();
            else if (!IsOnSurface)
                return NavigationStatus.Invalid;
            return HasPath ? mStatus : NavigationStatus.Complete;
        }
    }

    /// <summary>Along the path; exactly 0 at the goal.</summary>
    public float RemainingDistance
    {
        get
        {
            if (!HasPath)
                return 0;
            Follow();
            return mNext >= mSteps.Count ? 0 : Vector3.Distance(Feet, mSteps[mNext].Place) + mSteps[mNext].Left;
        }
    }

    /// <summary>The next corner of the path.</summary>
    public Vector3 NextPoint
    {
        get
        {
            if (HasPath)
                Follow();
            return HasPath && mNext < mSteps.Count ? mSteps[mNext].Place : Feet;
        }
    }

    /// <summary>Stands at the beginning of a link and waits, or crosses one.</summary>
    public bool IsOnLink { get; private set; }

    /// <summary>Where the link leads on which it stands; its own place off links.</summary>
    public Vector3 LinkEnd => IsOnLink ? mSteps[mNext].Place : Feet;

    public bool IsOnSurface =>
        IsActive && !IsOnLink && Spot is { IsKnown: true } spot && Vector3.Distance(spot.Place, Feet) < 1;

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

    /// <summary>Metres a second of the last tick.</summary>
    public Vector3 Velocity { get; private set; }

    private Vector3 Feet => Transform.Position - new Vector3(0, BaseOffset, 0);

    private NavigationSpot Spot => NavigationGraph.Nearest(Feet, Navigation.AllAreas);

    /// <summary>Nothing has been built, and nobody has moved the object, since the path was found.</summary>
    private bool IsFresh
    {
        get
        {
            NavigationGraph.Refresh();
            return mVersion == NavigationGraph.Version && Transform.Position == mLastPlace;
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

    /// <summary>Puts it on the nearest place of a surface, without a path; false if there is none.</summary>
    public bool Warp(Vector3 place)
    {
        IsOnLink = false;
        ResetPath();
        var spot = NavigationGraph.Nearest(place, AreaMask);
        Stand(spot.IsKnown ? spot.Place : place);
        return spot.IsKnown;
    }

    /// <summary>Puts it at the end of the link on which it stands; off a link this does nothing.</summary>
    public void CompleteLink()
    {
        if (!IsOnLink)
            return;
        IsOnLink = false;
        Stand(mSteps[mNext++].Place);
        if (mVersion != NavigationGraph.Version)
            Plan();
    }

    internal static void MoveAll(float seconds)
    {
        foreach (var component in SceneIndex.OfKind(typeof(NavigationAgent)))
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

    /// <summary>Finds the way anew if something has changed.</summary>
    private void Follow()
    {
        if (!IsOnLink && !IsFresh)
            Plan();
    }

    private void Plan()
    {
        if (IsOnLink)
        {
            // It finds the way to another goal at the link's end.
            mVersion = -1;
            return;
        }
        NavigationGraph.Refresh();
        mStatus = PathSearch.Find(Feet, mGoal, AreaMask, mSteps);
        mNext = 0;
        mVersion = NavigationGraph.Version;
        mLastPlace = Transform.Position;
        SkipReached();
    }

    private void Move(float seconds)
    {
        Velocity = Vector3.Zero;
        if (!HasPath)
            return;
        Follow();
        if (IsStopped || Speed <= 0 || mNext >= mSteps.Count || IsOnLink && !CrossesLinks)
        {
            mSpeed = 0;
            return;
        }
        var before = Transform.Position;
        // It brakes in time for the end.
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
            var goal = step.Place;
            var left = Vector3.Distance(feet, goal);
            if (left <= way)
            {
                way = way - left;
                IsOnLink = false;
                Stand(goal);
                mNext++;
                continue;
            }
            var place = feet + (goal - feet) * (way / left);
            Stand(IsOnLink ? place : place with { Y = step.Surface.Grid.HeightAt(place) });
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
            && Vector3.DistanceSquared(mSteps[mNext].Place, Feet) < 1e-8f
        )
            mNext++;
    }

    private void Stand(Vector3 feet)
    {
        Transform.Position = feet + new Vector3(0, BaseOffset, 0);
        mLastPlace = Transform.Position;
    }
}
