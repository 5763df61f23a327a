/*
 * Turns a start and a destination into a list of steps across the patches of NavigationGraph. Find
 * snaps both points to the ground, Search picks the chain of patches between them, and Find
 * follows that chain back through mVisits to collect its ways. PathFunnel then pulls each stretch
 * between links tight, and Measure fills in the length left at each step. The queue, the list and
 * the visits are static and reused, so one call of Find must end before the next begins.
 */
namespace Zidaz;

/// <summary>Pathfinding with the A* algorithm: finds the shortest sequence of patches, and then the shortest path through them.</summary>
internal static class PathSearch
{
    /// <summary>
    /// An entry counts only while its Round equals mRound; others are leftovers of earlier
    /// searches. From is the patch before this one, -1 at the start, and Over is the index of the
    /// way taken from there.
    /// </summary>
    private record struct Visit(int Round, float Way, Vector3 Entry, int From, int Over, bool IsDone);

    private static readonly PriorityQueue<int, float> Open = new();
    private static readonly List<NavigationGraph.Way> Ways = [];
    private static Visit[] mVisits = [];
    private static int mRound;

    /// <summary>Calculates the corners of the path after the start, up to the destination or the reachable point nearest to it.</summary>
    public static NavigationStatus Find(Vector3 start, Vector3 goal, int areas, List<NavigationStep> steps)
    {
        steps.Clear();
        var from = NavigationGraph.Nearest(start, areas);
        var to = NavigationGraph.Nearest(goal, areas);
        if (!from.IsKnown || !to.IsKnown)
            return NavigationStatus.Invalid;
        var last = Search(from, to, areas);
        var status = last == to.Patch && IsNear(to.Place, goal) ? NavigationStatus.Complete : NavigationStatus.Partial;
        var end = last == to.Patch ? to.Place : NavigationGraph.Nearest(last, to.Place);

        Ways.Clear();
        // The visits link backwards, from the last patch to the start with its From of -1, so the
        // ways come out in reverse.
        for (var patch = last; mVisits[patch].From >= 0; patch = mVisits[patch].From)
            if (NavigationGraph.TryWay(mVisits[patch].Over, areas, out var way))
                Ways.Add(way);
        Ways.Reverse();
        if (!IsNear(from.Place, start))
            steps.Add(new NavigationStep(from.Place, NavigationGraph.SurfaceOf(from.Patch), null, 0));
        var place = from.Place;
        var first = 0;
        var patchOf = from.Patch;
        for (var i = 0; i < Ways.Count; i++)
        {
            // A link splits the path: the borders before it are pulled tight up to its near end,
            // then its far end becomes a step that carries the link, and the next stretch starts
            // there.
            if (Ways[i].Link is not { } link)
                continue;
            PathFunnel.Pull(place, Ways, first, i, Ways[i].From, NavigationGraph.SurfaceOf(patchOf), steps);
            place = Ways[i].End;
            first = i + 1;
            patchOf = Ways[i].To;
            steps.Add(new NavigationStep(place, NavigationGraph.SurfaceOf(patchOf), link, 0));
        }
        PathFunnel.Pull(place, Ways, first, Ways.Count, end, NavigationGraph.SurfaceOf(patchOf), steps);
        Measure(steps);
        return status;
    }

    /// <summary>True if two positions are practically the same. A destination slightly above the ground counts as on it.</summary>
    private static bool IsNear(Vector3 a, Vector3 b) =>
        Vector3.DistanceSquared(a with { Y = 0 }, b with { Y = 0 }) < .01f && MathF.Abs(a.Y - b.Y) < 1;

    /// <summary>A* search. Returns the patch of the destination, or the reachable one nearest to it.</summary>
    private static int Search(in NavigationSpot from, in NavigationSpot to, int areas)
    {
        if (mVisits.Length < NavigationGraph.Count)
            mVisits = new Visit[NavigationGraph.Count * 2];
        mRound++;
        Open.Clear();
        mVisits[from.Patch] = new Visit(mRound, 0, from.Place, -1, -1, false);
        Open.Enqueue(from.Patch, 0);
        var nearest = from.Patch;
        var least = float.PositiveInfinity;
        while (Open.TryDequeue(out var patch, out _))
        {
            ref var visit = ref mVisits[patch];
            // A patch is queued again whenever a shorter way to it turns up, so later copies of a
            // finished one are dropped here.
            if (visit.IsDone)
                continue;
            visit.IsDone = true;
            if (patch == to.Patch)
                return patch;
            var left = Vector3.DistanceSquared(NavigationGraph.Nearest(patch, to.Place), to.Place);
            if (left < least)
            {
                nearest = patch;
                least = left;
            }
            var way = visit.Way;
            var entry = visit.Entry;
            for (var i = NavigationGraph.FirstWay(patch); i < NavigationGraph.FirstWay(patch + 1); i++)
            {
                if (!NavigationGraph.TryWay(i, areas, out var next))
                    continue;
                ref var other = ref mVisits[next.To];
                if (other.Round == mRound && other.IsDone)
                    continue;
                var (through, beyond) = next.Link is null ? Cross(entry, to.Place, next) : (next.From, next.End);
                var total = way + Vector3.Distance(entry, through) + Vector3.Distance(through, beyond);
                if (other.Round == mRound && other.Way <= total)
                    continue;
                other = new Visit(mRound, total, beyond, patch, i, false);
                Open.Enqueue(next.To, total + Vector3.Distance(beyond, to.Place));
            }
        }
        return nearest;
    }

    /// <summary>Returns the point where a straight line to the destination crosses a border, or comes nearest to it.</summary>
    private static (Vector3 Through, Vector3 Beyond) Cross(Vector3 entry, Vector3 goal, in NavigationGraph.Way border)
    {
        var edge = border.End - border.From;
        var way = goal - entry;
        var from = entry - border.From;
        var across = way.X * edge.Z - way.Z * edge.X;
        // Solves for the place along the border where the line meets it, 0 at From and 1 at End.
        // Seen from above, with entry (0, 0), goal (4, 4) and a border from (2, 0) to (2, 8),
        // across is 32 and part is 8 / 32 = .25, which gives (2, 2). A line parallel to the border
        // has no such place, so the entry is projected onto the border instead.
        var part =
            MathF.Abs(across) < 1e-6f
                ? Vector3.Dot(from, edge) / Math.Max(edge.LengthSquared(), 1e-9f)
                : (way.X * from.Z - way.Z * from.X) / across;
        var point = border.From + edge * Math.Clamp(part, 0, 1);
        return (point, point);
    }

    /// <summary>
    /// Runs from the last step, which has 0 left, to the first: gaps of 3 and 4 give 7, 4 and 0.
    /// </summary>
    private static void Measure(List<NavigationStep> steps)
    {
        var left = 0f;
        for (var i = steps.Count - 1; i >= 0; i--)
        {
            steps[i] = steps[i] with { Left = left };
            if (i > 0)
                left += Vector3.Distance(steps[i].Place, steps[i - 1].Place);
        }
    }
}
