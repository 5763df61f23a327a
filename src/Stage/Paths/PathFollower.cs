namespace Zidaz;

/// <summary>
/// Moves its object along a path and turns it that way. Setting a path starts the walk from where the object stands; the way
/// to the first point counts neither as length nor as time. Places along the path are measured from its start, whatever the
/// direction.
/// </summary>
public sealed class PathFollower : Component
{
    /// <summary>Points reached in one tick; a handler that begins the same tiny path again and again goes on in the next.</summary>
    private const int MostPoints = 50;

    private static readonly List<PathFollower> Moving = [];

    private CallList[] mWaypoints = [];
    private float mDistance;
    private bool mIsComing;

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 5;

    /// <summary>From the last point to the first. Who turns round at the start stands at the end already.</summary>
    public bool IsReversed { get; set; }

    /// <summary>Setting it, also to the same one, begins the walk with a new list of <see cref="Waypoints"/>.</summary>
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

    /// <summary>What happens at each point, by its number.</summary>
    public IReadOnlyList<CallList> Waypoints => mWaypoints;

    /// <summary>The point reached last.</summary>
    public int Waypoint { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds for the whole path.</summary>
    public float Duration => Path == null || Speed <= 0 ? 0 : Path.Length / Speed;

    /// <summary>What lies behind it in its direction, from 0 to 1.</summary>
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

    /// <summary>A point was reached; tells its number, after the calls of that point.</summary>
    public event Action<int>? Reached;

    public void Pause() => IsPlaying = false;

    /// <summary>Goes on; at the end it stays.</summary>
    public void Resume() => IsPlaying = mIsComing || FindNext() >= 0;

    /// <summary>Ends the walk and forgets the path.</summary>
    public void Stop() => Path = null;

    /// <summary>Puts the object to a point and pauses there, without any event.</summary>
    public void GoToWaypoint(int index)
    {
        if (Path == null || (uint)index >= (uint)mWaypoints.Length)
            return;
        Jump(Path.DistanceOf(index));
        Waypoint = index;
        Pause();
    }

    /// <summary>Puts the object to where it is some seconds after the path's start, without any event.</summary>
    public void GoToTime(float seconds, bool pause = false)
    {
        if (Path == null || mWaypoints.Length == 0)
            return;
        Jump(Math.Clamp(seconds * Speed, 0, Path.Length));
        // The point behind it, or under it.
        Waypoint = IsReversed ? 0 : mWaypoints.Length - 1;
        while (IsReversed ? Path.DistanceOf(Waypoint) < mDistance : Path.DistanceOf(Waypoint) > mDistance)
            Waypoint += IsReversed ? 1 : -1;
        if (pause)
            Pause();
    }

    internal static void MoveAll(float seconds)
    {
        foreach (var component in SceneIndex.OfKind(typeof(PathFollower)))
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

    /// <summary>Handlers may pause, turn round or set another path; what is left of the way is walked as they want it.</summary>
    private void Move(float way)
    {
        for (var i = 0; i < MostPoints && IsPlaying && IsActive && way > 0; i++)
        {
            if (Path == null)
            {
                Stop();
            }
            else if (mIsComing)
            {
                if (Come(Path, ref way))
                    Reach(Waypoint);
            }
            else if (FindNext() is >= 0 and var next)
            {
                var goal = Path.DistanceOf(next);
                var left = Math.Abs(goal - mDistance);
                Place(left <= way ? goal : mDistance + (IsReversed ? -way : way));
                way -= left;
                if (way >= 0)
                    Reach(next);
            }
            if (!mIsComing && FindNext() < 0)
                IsPlaying = false;
        }
    }

    /// <summary>Walks straight to the first point; true once it is there.</summary>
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

    private void Reach(int index)
    {
        Waypoint = index;
        mWaypoints[index].Run();
        Guard.Tell(this, Reached, index);
    }

    /// <summary>The next point in its direction; -1 at the end.</summary>
    private int FindNext()
    {
        if (Path == null)
            return -1;
        // A path that moves changes its distances by hairs, which must not bring the last point back.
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
