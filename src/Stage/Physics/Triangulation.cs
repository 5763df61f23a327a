/*
 * Cuts a polygon into triangles and tells whether its corners all turn the same way. Triangulate
 * keeps a ring of the corner indices that are left, and FindEar picks the next one to cut off,
 * until fewer than three remain or none qualifies. Both rely on the sign of Turn, so the ring has
 * to run counterclockwise before the first search.
 */
namespace Zidaz;

/// <summary>Polygon triangulation.</summary>
internal static class Triangulation
{
    /// <summary>Triangulates a polygon by ear clipping. Returns three vertex indices for each triangle.</summary>
    public static int[] Triangulate(ReadOnlySpan<Vector2> corners)
    {
        var left = new List<int>();
        for (var i = 0; i < corners.Length; i++)
            left.Add(i);
        // A negative area means clockwise. Reversing the ring makes convex corners left turns, so
        // the triangles come out counterclockwise either way.
        if (Area(corners) < 0)
            left.Reverse();
        var triangles = new List<int>();
        while (left.Count >= 3)
        {
            var ear = FindEar(corners, left);
            // Without an ear, the triangles found so far are returned and the rest of the polygon
            // stays uncovered.
            if (ear < 0)
                break;
            var before = left[(ear + left.Count - 1) % left.Count];
            var after = left[(ear + 1) % left.Count];
            // A corner on a straight line has turn 0: it leaves the ring but adds no triangle.
            if (Turn(corners[before], corners[left[ear]], corners[after]) > 0)
                triangles.AddRange([before, left[ear], after]);
            left.RemoveAt(ear);
        }
        return [.. triangles];
    }

    public static bool IsConvex(ReadOnlySpan<Vector2> corners)
    {
        var lefts = 0;
        var rights = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            // Straight corners count for neither side, so fewer than three corners give true.
            var turn = Turn(corners[i], corners[(i + 1) % corners.Length], corners[(i + 2) % corners.Length]);
            if (turn > 0)
                lefts++;
            else if (turn < 0)
                rights++;
        }
        return lefts == 0 || rights == 0;
    }

    /// <summary>
    /// Twice the signed area: a counterclockwise unit square gives 2.
    /// </summary>
    private static float Area(ReadOnlySpan<Vector2> corners)
    {
        var area = 0f;
        for (var i = 0; i < corners.Length; i++)
        {
            var a = corners[i];
            var b = corners[(i + 1) % corners.Length];
            area += a.X * b.Y - a.Y * b.X;
        }
        return area;
    }

    // Positive for a left turn.
    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    private static int FindEar(ReadOnlySpan<Vector2> corners, List<int> left)
    {
        for (var i = 0; i < left.Count; i++)
        {
            var before = left[(i + left.Count - 1) % left.Count];
            var after = left[(i + 1) % left.Count];
            var a = corners[before];
            var b = corners[left[i]];
            var c = corners[after];
            if (Turn(a, b, c) < 0)
                continue;
            var isFree = true;
            foreach (var other in left)
            {
                if (other == before || other == left[i] || other == after)
                    continue;
                var p = corners[other];
                // Only points strictly inside block the ear. One on an edge, or at the same place
                // as a corner, doesn't.
                if (Turn(a, b, p) <= 0 || Turn(b, c, p) <= 0 || Turn(c, a, p) <= 0)
                    continue;
                isFree = false;
                break;
            }
            if (isFree)
                return i;
        }
        return -1;
    }
}
