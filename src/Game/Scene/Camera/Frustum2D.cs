/*
 * Holds the four ground corners of a camera's view and answers whether a point lies inside and
 * which boundary point is nearest. CameraFollow refills it with UpdatePoints, then uses
 * FindNearestPoint to work out a shift and Translate to apply it or take it back. A Vector2 here
 * holds world x in X and world z in Y; except in FindNearestPointOnLine, Vector3 arguments are
 * reduced to that form by dropping their height.
 */
namespace DEZidaz.CameraUtil;

/// <summary>Ground area that a camera sees: a quadrilateral in world x and z.</summary>
public class Frustum2D
{
    // In the order bottom left, top left, top right, bottom right, as the camera sees them.
    private Vector2[] mCornersInClockwise = [];

    public Frustum2D(Vector2 bottomLeft, Vector2 topLeft, Vector2 topRight, Vector2 bottomRight) =>
        UpdatePoints(bottomLeft, topLeft, topRight, bottomRight);

    public Frustum2D(Vector3 bottomLeft, Vector3 topLeft, Vector3 topRight, Vector3 bottomRight) =>
        UpdatePoints(bottomLeft, topLeft, topRight, bottomRight);

    public Vector2 pBottomLeft => mCornersInClockwise[0];
    public Vector2 pTopLeft => mCornersInClockwise[1];
    public Vector2 pTopRight => mCornersInClockwise[2];
    public Vector2 pBottomRight => mCornersInClockwise[3];
    public float pMinWidth { get; private set; }
    public float pMaxWidth { get; private set; }
    public float pHeight { get; private set; }

    public void UpdatePoints(Vector3 bottomLeft, Vector3 topLeft, Vector3 topRight, Vector3 bottomRight) =>
        UpdatePoints(Ground(bottomLeft), Ground(topLeft), Ground(topRight), Ground(bottomRight));

    public void UpdatePoints(Vector2 bottomLeft, Vector2 topLeft, Vector2 topRight, Vector2 bottomRight)
    {
        mCornersInClockwise = [bottomLeft, topLeft, topRight, bottomRight];
        var top = Vector2.Distance(topLeft, topRight);
        var bottom = Vector2.Distance(bottomLeft, bottomRight);
        pMinWidth = Math.Min(top, bottom);
        pMaxWidth = Math.Max(top, bottom);
        // Length of the left side, not the depth of the area: from (-1, 0) to (-4, 4) it is 5,
        // though the depth is 4.
        pHeight = Vector2.Distance(bottomLeft, topLeft);
    }

    public void Translate(Vector3 value) => Translate(Ground(value));

    /// <summary>
    /// Moves all corners alike, so the widths and the height stay valid without being computed
    /// again.
    /// </summary>
    public void Translate(Vector2 value)
    {
        for (var i = 0; i < mCornersInClockwise.Length; i++)
            mCornersInClockwise[i] += value;
    }

    public bool Contains(Vector3 testPoint) => Contains(Ground(testPoint));

    public bool Contains(Vector2 testPoint)
    {
        // Point-in-polygon test: a line from a point inside crosses an odd number of edges.
        var inside = false;
        // j trails i by one and starts at the last corner, so the closing edge is tested too.
        for (var (i, j) = (0, mCornersInClockwise.Length - 1); i < mCornersInClockwise.Length; j = i++)
        {
            var a = mCornersInClockwise[i];
            var b = mCornersInClockwise[j];
            // Skips edges with both ends on the same side of the point's z. This also rules out
            // level edges, for which the division below would be by zero.
            if (a.Y < testPoint.Y == b.Y < testPoint.Y)
                continue;
            // Counts crossings to the left of the point. In the unit square, (.5, .5) has one, at
            // x = 0, and is inside; (1.5, .5) has two, at 0 and 1, and is outside.
            if (a.X + (testPoint.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X) < testPoint.X)
                inside = !inside;
        }
        return inside;
    }

    public Vector2 FindNearestPoint(Vector3 point) => FindNearestPoint(Ground(point));

    /// <summary>Returns the nearest point on the boundary, even for a point inside.</summary>
    public Vector2 FindNearestPoint(Vector2 point)
    {
        Vector2? best = null;
        for (var i = 0; i < mCornersInClockwise.Length; i++)
        {
            var start = mCornersInClockwise[i];
            var end = mCornersInClockwise[(i + 1) % mCornersInClockwise.Length];
            var near = FindNearestPointOnLine(new Vector3(start, 0), new Vector3(end, 0), new Vector3(point, 0));
            // With <=, the later edge wins when two are equally near.
            if (best is null || Vector2.DistanceSquared(near, point) <= Vector2.DistanceSquared(best.Value, point))
                best = near;
        }
        return best ?? point;
    }

    /// <summary>
    /// Works in X and Y, so callers must put world z into Y; Z should be 0, as it would count in
    /// the distances but is missing from the result.
    /// </summary>
    public Vector2 FindNearestPointOnLine(Vector3 start, Vector3 end, Vector3 pnt)
    {
        var way = end - start;
        var length = way.Length();
        // Two corners may coincide; dividing by this length would then give NaN.
        if (length == 0)
            return new Vector2(start.X, start.Y);
        // The clamp keeps the result between the ends: from (0, 0) to (4, 0), the point (6, 3)
        // projects to 6 and is cut to 4.
        var near = start + way / length * Math.Clamp(Vector3.Dot(way / length, pnt - start), 0, length);
        return new Vector2(near.X, near.Y);
    }

    /// <summary>Draws the edges as debug lines.</summary>
    public void ShowFrustum(float atHeight, Color? color = null)
    {
        for (var i = 0; i < mCornersInClockwise.Length; i++)
        {
            var a = mCornersInClockwise[i];
            var b = mCornersInClockwise[(i + 1) % mCornersInClockwise.Length];
            DebugLines.Add(new Vector3(a.X, atHeight, a.Y), new Vector3(b.X, atHeight, b.Y), color ?? Color.Red);
        }
    }

    private static Vector2 Ground(Vector3 point) => new(point.X, point.Z);
}
