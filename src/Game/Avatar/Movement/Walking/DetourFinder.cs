namespace DEZidaz.Avatar;

/// <summary>
/// Pathfinding for avatars on foot: an A* search on a grid, whose cells are checked for ground and obstacles by raycasts when it reaches
/// them. Water can be swum through. If the goal can't be reached, the path leads to the nearest place to it.
/// </summary>
public class DetourFinder
{
    /// <summary>Size of a grid cell in meters.</summary>
    private const float Cell = .3f;

    /// <summary>
    /// Distances in meters that are kept from obstacles, and the highest steps. The avatar squeezes through narrow gaps and climbs low
    /// things only if no other path leads to the goal.
    /// </summary>
    private static readonly (float Room, float HighestStep)[] Manners = [(.1f, .25f), (.03f, .45f)];

    /// <summary>Height in meters up to which obstacles are ignored; flowers are higher.</summary>
    private const float Clearance = .2f;
    private const float DeepestDrop = 1.2f;

    /// <summary>Distance in cells from the goal at which a path needn't get any closer.</summary>
    private const float Near = 2;
    private const int MostSteps = 1500;

    /// <summary>Radius in cells within which an avatar that is wedged in finds free ground.</summary>
    private const int Escape = 5;
    private const float Depth = 20;
    private static readonly Vector3 Foot = new(.12f, 0, .12f);

    /// <summary>Distance in meters between two points of a path.</summary>
    private const float PathPiece = .3f;

    private static readonly (int X, int Z, float Length)[] Ways =
    [
        (1, 0, 1),
        (-1, 0, 1),
        (0, 1, 1),
        (0, -1, 1),
        (1, 1, 1.414f),
        (1, -1, 1.414f),
        (-1, 1, 1.414f),
        (-1, -1, 1.414f),
    ];

    private readonly record struct Place(int X, int Z);

    private readonly Dictionary<Place, float?> mHeights = [];
    private readonly Dictionary<Place, (float Cost, Place From)> mReached = [];
    private readonly PriorityQueue<Place, float> mOpen = new();
    private readonly HashSet<Place> mDone = [];
    private SceneObject mOwner = null!;
    private float mRadius;
    private float mHeight;
    private Vector3 mStart;
    private float mSwimDepth;
    private (float Room, float HighestStep) mManner;

    /// <summary>Finds a path and returns it as a spline.</summary>
    public Spline FindPath(Walker walker, Vector3 start, Vector3 goal, float swimDepth)
    {
        var corners = Find(walker.Owner, walker.Radius, walker.Height, start, goal, swimDepth);
        return new Spline([.. Divide(corners)], null, null, looping: false, constSpeed: true, alignTangent: true);
    }

    /// <summary>Finds the corners of a path, including start and goal. There are no others if the way is free.</summary>
    public List<Vector3> Find(
        SceneObject walker,
        float radius,
        float height,
        Vector3 start,
        Vector3 goal,
        float swimDepth
    )
    {
        mOwner = walker;
        mRadius = radius;
        mHeight = height;
        mStart = start;
        mSwimDepth = swimDepth;
        if (Vector3.Distance(start, goal) < Cell)
            return [start, goal];
        var end = default(Place);
        foreach (var manner in Manners)
        {
            mManner = manner;
            mHeights.Clear();
            if (IsFree(start, goal))
                return [start, goal];
            end = Search(PlaceOf(goal));
            if (Distance(end, PlaceOf(goal)) < Near)
                break;
        }
        var way = new List<Vector3>();
        for (var at = end; at != default; at = mReached[at].From)
            way.Add(PointAt(at));
        way.Add(start);
        way.Reverse();
        if (end == PlaceOf(goal))
            way[^1] = goal;
        Straighten(way);
        if (way.Count == 1)
            way.Add(start);
        return way;
    }

    /// <summary>Adds points between the corners: with corners far apart, the spline would swing out and lead back and forth.</summary>
    private static List<Vector3> Divide(List<Vector3> corners)
    {
        if (corners.Count == 2)
            return corners;
        List<Vector3> points = [corners[0]];
        foreach (var (from, to) in corners.Zip(corners.Skip(1)))
        {
            var pieces = Math.Max((int)MathF.Ceiling(Vector3.Distance(from, to) / PathPiece), 1);
            for (var i = 1; i <= pieces; i++)
                points.Add(Vector3.Lerp(from, to, (float)i / pieces));
        }
        return points;
    }

    /// <summary>A* search: returns the place nearest to the goal that can be reached.</summary>
    private Place Search(Place goal)
    {
        mReached.Clear();
        mOpen.Clear();
        mDone.Clear();
        mReached[default] = default;
        mHeights[default] = mStart.Y;
        mOpen.Enqueue(default, 0);
        if (!Array.Exists(Ways, way => HeightOf(new Place(way.X, way.Z), mStart.Y) is { }))
            StepOut(goal);
        var best = default(Place);
        while (mOpen.TryDequeue(out var at, out _) && mDone.Count < MostSteps)
        {
            if (!mDone.Add(at))
                continue;
            if (Distance(at, goal) < Distance(best, goal))
                best = at;
            // If nobody can stand on the goal, there is no better place than one next to it.
            if (
                at == goal
                || Distance(best, goal) < Near && mHeights.TryGetValue(goal, out var height) && height is null
            )
                break;
            foreach (var (x, z, length) in Ways)
            {
                var next = new Place(at.X + x, at.Z + z);
                if (mDone.Contains(next) || HeightOf(next, mHeights[at]!.Value) is not { })
                    continue;
                var cost = mReached[at].Cost + length;
                if (mReached.TryGetValue(next, out var known) && known.Cost <= cost)
                    continue;
                mReached[next] = (cost, at);
                mOpen.Enqueue(next, cost + Distance(next, goal));
            }
        }
        return best;
    }

    /// <summary>Starts the search at the nearest free places, for an avatar that is wedged in.</summary>
    private void StepOut(Place goal)
    {
        for (var ring = 2; ring <= Escape && mReached.Count == 1; ring++)
        for (var x = -ring; x <= ring; x++)
        for (var z = -ring; z <= ring; z += Math.Abs(x) == ring ? 1 : 2 * ring)
        {
            var place = new Place(x, z);
            if (HeightOf(place, mStart.Y) is not { })
                continue;
            var cost = Distance(default, place);
            mReached[place] = (cost, default);
            mOpen.Enqueue(place, cost + Distance(place, goal));
        }
    }

    /// <summary>Removes every corner that can be cut.</summary>
    private void Straighten(List<Vector3> way)
    {
        for (var i = 0; i < way.Count - 2; i++)
        {
            var last = i + 1;
            while (last + 1 < way.Count && IsFree(way[i], way[last + 1]))
                last++;
            way.RemoveRange(i + 1, last - i - 1);
        }
    }

    private bool IsFree(Vector3 from, Vector3 to)
    {
        var way = (to - from) with { Y = 0 };
        var steps = (int)MathF.Ceiling(way.Length() / Cell);
        var height = from.Y;
        for (var i = 1; i <= steps; i++)
        {
            if (Feel(from + way * i / steps, height) is not { } next)
                return false;
            height = next;
        }
        return true;
    }

    private float? HeightOf(Place place, float from)
    {
        if (!mHeights.TryGetValue(place, out var height))
            mHeights[place] = height = Feel(PointAt(place), from);
        return height;
    }

    /// <summary>
    /// Returns the height of the feet at a point, coming from a certain height; null if the avatar can't stand or swim there.
    /// </summary>
    private float? Feel(Vector3 point, float from)
    {
        var above = point with { Y = from + mHeight / 2 };
        // Two probes, since feet don't fall through the gaps between planks.
        var feet = Math.Max(GroundBelow(above), GroundBelow(above + Foot));
        var isSwimming =
            PhysicsWorld.Ray(new Ray(above, -Vector3.UnitY), out var water, Depth, LayerMask.Of("Water"))
            && water.Point.Y - mSwimDepth > feet;
        if (isSwimming)
            feet = water.Point.Y - mSwimDepth;
        if (feet > from + mManner.HighestStep || feet < from - DeepestDrop)
            return null;
        var radius = mRadius + mManner.Room;
        // A jetty leaves no room for the head of a swimmer.
        return
            IsBlocked(point with { Y = Math.Max(feet, from) + Clearance + radius }, radius)
            || isSwimming && IsBlocked(point with { Y = feet + mHeight - radius }, radius)
            ? null
            : feet;
    }

    private bool IsBlocked(Vector3 middle, float radius)
    {
        foreach (var collider in PhysicsWorld.Overlap(middle, radius, Utilities.GetGroundRayCheckLayers()))
            if (!collider.IsTrigger && !collider.Owner.IsBelow(mOwner))
                return true;
        return false;
    }

    /// <summary>Returns the height of the ground. Things that can be tapped, such as a ball, are no steps.</summary>
    private static float GroundBelow(Vector3 point)
    {
        var ground = Utilities.GetSolidGround(point, Depth, out var height, out _);
        return ground != null && ground.Get<ObjectClickable>() != null ? float.PositiveInfinity : height;
    }

    private Place PlaceOf(Vector3 point) =>
        new((int)MathF.Round((point.X - mStart.X) / Cell), (int)MathF.Round((point.Z - mStart.Z) / Cell));

    private Vector3 PointAt(Place place) =>
        new(mStart.X + place.X * Cell, mHeights.GetValueOrDefault(place) ?? mStart.Y, mStart.Z + place.Z * Cell);

    private static float Distance(Place a, Place b)
    {
        var x = Math.Abs(a.X - b.X);
        var z = Math.Abs(a.Z - b.Z);
        return Math.Max(x, z) + .414f * Math.Min(x, z);
    }
}
