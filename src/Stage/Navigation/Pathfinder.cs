/*
 * Plans a path over the patches of NavigationGraph and writes it into the caller's list of steps.
 * Search runs first and leaves a trail in mVisits that tells where each reached patch was entered
 * from. Find reads this trail back into Connections, cuts it at the links and has PathFunnel lay
 * the corners of each piece. Measure comes last because it needs the finished list. The working
 * storage is static and overwritten by the next call, so calls must not overlap.
 */
namespace Zidaz;

/// <summary>Pathfinding with the A* algorithm: finds the shortest sequence of patches, and then the shortest path through them.</summary>
internal static class Pathfinder
{
    /// <summary>
    /// Cost is the length travelled up to Entry, the point where the path comes into the patch. A
    /// shorter path replaces the whole entry as long as IsDone is false.
    /// </summary>
    private record struct Visit(int Round, float Cost, Vector3 Entry, int From, int Over, bool IsDone);

    private static readonly PriorityQueue<int, float> Open = new();
    private static readonly List<NavigationGraph.Connection> Connections = [];
    private static Visit[] mVisits = [];
    private static int mRound;

    /// <summary>Calculates the corners of the path after the start, up to the destination or the reachable point nearest to it.</summary>
    public static NavigationStatus Find(Vector3 start, Vector3 goal, int areas, List<NavigationStep> steps)
    {
        // Cleared before the checks, so an Invalid result leaves the list empty.
        steps.Clear();
        var from = NavigationGraph.Nearest(start, areas);
        var to = NavigationGraph.Nearest(goal, areas);
        if (!from.IsKnown || !to.IsKnown)
            return NavigationStatus.Invalid;
        var last = Search(from, to, areas);
        // Reaching the right patch is not enough for Complete: the point on the ground must also
        // lie within .1 sideways and less than 1 in height of the requested goal.
        var status =
            last == to.Patch && IsNear(to.Position, goal) ? NavigationStatus.Complete : NavigationStatus.Partial;
        // If the search ended in another patch, the path stops at that patch's point closest to
        // the destination.
        var end = last == to.Patch ? to.Position : NavigationGraph.Nearest(last, to.Position);

        Connections.Clear();
        for (var patch = last; mVisits[patch].From >= 0; patch = mVisits[patch].From)
            if (NavigationGraph.TryGetConnection(mVisits[patch].Over, areas, out var way))
                Connections.Add(way);
        Connections.Reverse();
        if (!IsNear(from.Position, start))
            steps.Add(new NavigationStep(from.Position, NavigationGraph.SurfaceOf(from.Patch), null, 0));
        var position = from.Position;
        var first = 0;
        var patchOf = from.Patch;
        for (var i = 0; i < Connections.Count; i++)
        {
            if (Connections[i].Link is not { } link)
                continue;
            PathFunnel.Pull(
                position,
                Connections,
                first,
                i,
                Connections[i].From,
                NavigationGraph.SurfaceOf(patchOf),
                steps
            );
            position = Connections[i].End;
            first = i + 1;
            patchOf = Connections[i].To;
            steps.Add(new NavigationStep(position, NavigationGraph.SurfaceOf(patchOf), link, 0));
        }
        PathFunnel.Pull(
            position,
            Connections,
            first,
            Connections.Count,
            end,
            NavigationGraph.SurfaceOf(patchOf),
            steps
        );
        Measure(steps);
        return status;
    }

    /// <summary>True if two positions are practically the same. A destination slightly above the ground counts as on it.</summary>
    private static bool IsNear(Vector3 a, Vector3 b) =>
        Vector3.DistanceSquared(a with { Y = 0 }, b with { Y = 0 }) < .01f && MathF.Abs(a.Y - b.Y) < 1;

    /// <summary>A* search. Returns the patch of the destination, or the reachable one nearest to it.</summary>
    private static int Search(in NavigationSpot from, in NavigationSpot to, int areas)
    {
        // Fresh entries have Round 0, which does not match mRound once it has been raised, so the
        // array needs no clearing between searches.
        if (mVisits.Length < NavigationGraph.Count)
            mVisits = new Visit[NavigationGraph.Count * 2];
        mRound++;
        Open.Clear();
        mVisits[from.Patch] = new Visit(mRound, 0, from.Position, -1, -1, false);
        Open.Enqueue(from.Patch, 0);
        var nearest = from.Patch;
        var least = float.PositiveInfinity;
        while (Open.TryDequeue(out var patch, out _))
        {
            ref var visit = ref mVisits[patch];
            if (visit.IsDone)
                continue;
            visit.IsDone = true;
            if (patch == to.Patch)
                return patch;
            // Remembers the finished patch that comes closest to the destination, as the answer if
            // the queue runs dry before the destination is reached.
            var left = Vector3.DistanceSquared(NavigationGraph.Nearest(patch, to.Position), to.Position);
            if (left < least)
            {
                nearest = patch;
                least = left;
            }
            var way = visit.Cost;
            var entry = visit.Entry;
            for (var i = NavigationGraph.FirstConnection(patch); i < NavigationGraph.FirstConnection(patch + 1); i++)
            {
                if (!NavigationGraph.TryGetConnection(i, areas, out var next))
                    continue;
                ref var other = ref mVisits[next.To];
                if (other.Round == mRound && other.IsDone)
                    continue;
                // A border is crossed at a single point, so through and beyond are equal and add
                // no length between them. A link is entered at its near end and adds the distance
                // to its far end.
                var (through, beyond) = next.Link is null ? Cross(entry, to.Position, next) : (next.From, next.End);
                var total = way + Vector3.Distance(entry, through) + Vector3.Distance(through, beyond);
                if (other.Round == mRound && other.Cost <= total)
                    continue;
                other = new Visit(mRound, total, beyond, patch, i, false);
                // The priority is the length so far plus the straight distance that remains, which
                // cannot exceed the length of the rest of the path.
                Open.Enqueue(next.To, total + Vector3.Distance(beyond, to.Position));
            }
        }
        return nearest;
    }

    /// <summary>Returns the point where a straight line to the destination crosses a border, or comes nearest to it.</summary>
    private static (Vector3 Through, Vector3 Beyond) Cross(
        Vector3 entry,
        Vector3 goal,
        in NavigationGraph.Connection border
    )
    {
        var edge = border.End - border.From;
        var way = goal - entry;
        var from = entry - border.From;
        var across = way.X * edge.Z - way.Z * edge.X;
        var part =
            MathF.Abs(across) < 1e-6f
                ? Vector3.Dot(from, edge) / Math.Max(edge.LengthSquared(), 1e-9f)
                : (way.X * from.Z - way.Z * from.X) / across;
        // A crossing outside the border is moved to its nearer end: a part of 1.4 becomes 1, the
        // End corner.
        var point = border.From + edge * Math.Clamp(part, 0, 1);
        return (point, point);
    }

    /// <summary>
    /// Expects the steps in walking order and adds up the gaps from the back: with gaps of 2 and 5,
    /// the steps get 7, 5 and 0.
    /// </summary>
    private static void Measure(List<NavigationStep> steps)
    {
        var left = 0f;
        for (var i = steps.Count - 1; i >= 0; i--)
        {
            steps[i] = steps[i] with { RemainingLength = left };
            if (i > 0)
                left += Vector3.Distance(steps[i].Position, steps[i - 1].Position);
        }
    }
}
