namespace Zidaz;

/// <summary>
/// Moves an object along a waypoint path and turns it in that direction. Setting a path starts the movement; the object
/// first approaches the path from wherever it is, which doesn't count toward distance and time. Distances are measured
/// from the start of the path, whatever the direction.
/// </summary>
public sealed class PathFollower : Component
{
    /// <summary>Limit of waypoints per tick. Prevents an endless loop if a handler keeps restarting a very short path.</summary>
    private const int MaxPoints = 50;

    private static readonly List<PathFollower> Moving = [];

    private CallList[] mWaypoints = [];
    private float mDistance;
    private bool mIsComing;

    /// <summary>Speed in units per second.</summary>
    public float Speed { get; set; } = 5;

    /// <summary>Moves from the last point to the first. If it is reversed at the start of the path, it has already arrived.</summary>
    public bool IsReversed { get; set; }

    /// <summary>Path to follow. Setting it, even to the same one, restarts the movement and clears the <see cref="Waypoints"/> events.</summary>
    public WaypointPath? Path
    {
        get;
        set
        {
            field = value;
            var count = value == null ? 0 : value.Count;
            mWaypoints = new CallList[count];
            for (var i = 0; i < count; i++)
                mWaypoints[i] = new CallList();
            IsPlaying = count > 0;
            mIsComing = count > 0;
            Waypoint = IsReversed ? Math.Max(count - 1, 0) : 0;
            mDistance = IsReversed && count > 0 ? value!.Length : 0;
        }
    }

    /// <summary>Events of the individual waypoints, by index.</summary>
    public IReadOnlyList<CallList> Waypoints => mWaypoints;

    /// <summary>Index of the waypoint that was reached last.</summary>
    public int Waypoint { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Duration of the whole path in seconds.</summary>
    public float Duration => Path == null || Speed <= 0 ? 0 : Path.Length / Speed;

    /// <summary>Progress in the direction of movement, from 0 to 1.</summary>
    public float Elapsed
    {
        get
        {
            var length = Path == null ? 0 : Path.Length;
            return length == 0 ? 0
                : IsReversed ? 1 - mDistance / length
                : mDistance / length;
        }
    }

    /// <summary>Raised with the index of a waypoint that was reached, after the event of that waypoint.</summary>
    public event Action<int>? Reached;

    public void Pause() => IsPlaying = false;

    /// <summary>Resumes after a pause. Has no effect at the end of the path.</summary>
    public void Resume() => IsPlaying = mIsComing || FindNext() >= 0;

    /// <summary>Stops the movement and removes the path.</summary>
    public void Stop() => Path = null;

    /// <summary>Moves the object to a waypoint immediately and pauses there, without raising events.</summary>
    public void GoToWaypoint(int index)
    {
        if (Path == null || (uint)index >= (uint)mWaypoints.Length)
            return;
        Jump(Path.DistanceOf(index));
        Waypoint = index;
        Pause();
    }

    /// <summary>Moves the object to where it would be after some seconds on the path, without raising events.</summary>
    public void GoToTime(float seconds, bool pause = false)
    {
        if (Path == null || mWaypoints.Length == 0)
            return;
        Jump(Math.Clamp(seconds * Speed, 0, Path.Length));
        // Finds the last waypoint that was passed or reached.
        Waypoint = IsReversed ? 0 : mWaypoints.Length - 1;
        while (IsReversed ? Path.DistanceOf(Waypoint) < mDistance : Path.DistanceOf(Waypoint) > mDistance)
            Waypoint += IsReversed ? 1 : -1;
        if (pause)
            Pause();
    }

    internal static void MoveAll(float seconds)
    {
        foreach (var component in SceneIndex.OfType(typeof(PathFollower)))
            Moving.Add((PathFollower)component);
        Moving.Sort((a, b) => a.Serial.CompareTo(b.Serial));
        foreach (var follower in Moving)
        {
            try
            {
                follower.Move(follower.Speed * seconds);
            }
            catch (Exception e)
            {
                Log.Exception(e, follower);
                follower.Stop();
            }
        }
        Moving.Clear();
    }

    /// <summary>Event handlers may pause, reverse or change the path, so the remaining distance is covered step by step.</summary>
    private void Move(float way)
    {
        for (var i = 0; i < MaxPoints && IsPlaying && IsActive && way > 0; i++)
        {
            if (Path == null)
            {
                Stop();
            }
            else if (mIsComing)
            {
                if (Come(Path, ref way))
                    PassWaypoint(Waypoint);
            }
            else if (FindNext() is >= 0 and var next)
            {
                var goal = Path.DistanceOf(next);
                var left = Math.Abs(goal - mDistance);
                Place(left <= way ? goal : mDistance + (IsReversed ? -way : way));
                way -= left;
                if (way >= 0)
                    PassWaypoint(next);
            }
            if (!mIsComing && FindNext() < 0)
                IsPlaying = false;
        }
    }

    /// <summary>Approaches the first waypoint in a straight line. Returns true on arrival.</summary>
    private bool Come(WaypointPath path, ref float way)
    {
        var goal = path.AtDistance(mDistance, out _);
        var left = goal - Transform.Position;
        var distance = left.Length();
        if (distance > way)
        {
            Transform.Position += left / distance * way;
            Transform.Forward = left;
            way = 0;
            return false;
        }
        way -= distance;
        mIsComing = false;
        Place(mDistance);
        return true;
    }

    private void PassWaypoint(int index)
    {
        Waypoint = index;
        mWaypoints[index].Run();
        ExceptionGuard.Raise(this, Reached, index);
    }

    /// <summary>Returns the index of the next waypoint in the direction of movement, or -1 at the end.</summary>
    private int FindNext()
    {
        if (Path == null)
            return -1;
        // Tolerance for rounding errors on moving paths, so that the last waypoint isn't reached again.
        var hair = Path.Length * 1e-5f;
        if (IsReversed)
        {
            for (var i = mWaypoints.Length - 1; i >= 0; i--)
                if (Path.DistanceOf(i) < mDistance + (i < Waypoint ? hair : -hair))
                    return i;
            return -1;
        }
        for (var i = 0; i < mWaypoints.Length; i++)
            if (Path.DistanceOf(i) > mDistance + (i > Waypoint ? -hair : hair))
                return i;
        return -1;
    }

    private void Jump(float distance)
    {
        mIsComing = false;
        Place(distance);
    }

    private void Place(float distance)
    {
        mDistance = distance;
        Transform.Position = Path!.AtDistance(distance, out var direction);
        if (direction != Vector3.Zero)
            Transform.Forward = IsReversed ? -direction : direction;
    }
}
