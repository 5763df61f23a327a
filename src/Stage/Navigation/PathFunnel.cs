namespace Zidaz;

/// <summary>
/// Funnel algorithm (string pulling): finds the shortest path through a sequence of borders. The visible range from the
/// last corner narrows with each border; where it closes, the path has its next corner.
/// </summary>
internal static class PathFunnel
{
    public static void Pull(
        Vector3 start,
        List<NavigationGraph.Connection> ways,
        int first,
        int end,
        Vector3 goal,
        NavigationSurface surface,
        List<NavigationStep> steps
    )
    {
        var apex = start;
        var left = start;
        var right = start;
        var leftAt = first;
        var rightAt = first;
        for (var i = first; i <= end; i++)
        {
            var (nextLeft, nextRight) = i < end ? Sides(ways[i]) : (goal, goal);
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (IsSame(apex, right) || Turn(apex, left, nextRight) < 0)
                {
                    right = nextRight;
                    rightAt = i;
                }
                else
                {
                    // The right side has crossed the left one, so the path must go round the left corner.
                    Add(left);
                    apex = left;
                    i = leftAt;
                    right = apex;
                    rightAt = i;
                    leftAt = i;
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) > 0)
                continue;
            if (IsSame(apex, left) || Turn(apex, right, nextLeft) > 0)
            {
                left = nextLeft;
                leftAt = i;
                continue;
            }
            Add(right);
            apex = right;
            i = rightAt;
            left = apex;
            leftAt = i;
            rightAt = i;
        }
        Add(goal);

        void Add(Vector3 position)
        {
            if (steps.Count > 0 && Vector3.DistanceSquared(steps[^1].Position, position) < 1e-8f)
                return;
            steps.Add(new NavigationStep(position, surface, null, 0));
        }
    }

    private static bool IsSame(Vector3 a, Vector3 b) => a.X == b.X && a.Z == b.Z;

    /// <summary>Returns the ends of a border as seen in the direction of travel.</summary>
    private static (Vector3 Left, Vector3 Right) Sides(in NavigationGraph.Connection way) =>
        Turn(way.From, way.End, NavigationGraph.MiddleOf(way.To)) > 0 ? (way.From, way.End) : (way.End, way.From);

    /// <summary>Positive if the third point is to the left of the line through the first two, seen from above.</summary>
    private static float Turn(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);
}
