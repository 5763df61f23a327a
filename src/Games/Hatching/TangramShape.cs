namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>
/// Geometry of the tangram: where a piece's corners are, whether it lies inside a figure, and whether two pieces overlap.
/// </summary>
public static class TangramShape
{
    /// <summary>Length of the small triangle's short sides, in canvas units.</summary>
    private const float Leg = 84;

    /// <summary>Distance that still counts as touching.</summary>
    private const float Tolerance = 6;

    private static readonly float Diagonal = MathF.Sqrt(2);

    /// <summary>Corners of each piece, counterclockwise.</summary>
    private static readonly Dictionary<ShapeType, Vector2[]> Corners = new()
    {
        [ShapeType.TriangleLarge] = Triangle(2),
        [ShapeType.TriangleMedium] = Triangle(Diagonal),
        [ShapeType.TriangleSmall] = Triangle(1),
        [ShapeType.Square] = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
        [ShapeType.Parallelogram] =
        [
            new(0, 0),
            new(Diagonal, 0),
            new(Diagonal * 1.5f, Diagonal / 2),
            new(Diagonal / 2, Diagonal / 2),
        ],
    };

    /// <summary>Size of the unrotated piece.</summary>
    public static Vector2 SizeOf(ShapeType shape) => Corners[shape].Aggregate(Vector2.Max) * Leg;

    /// <summary>Returns the corners of a piece with the given center and rotation.</summary>
    public static Vector2[] Lay(ShapeType shape, Vector2 middle, float angle) =>
        Array.ConvertAll(Corners[shape], corner => middle + Turn(corner * Leg - SizeOf(shape) / 2, angle));

    /// <summary>Returns the center of a piece with the given first corner and rotation.</summary>
    public static Vector2 MiddleOf(ShapeType shape, Vector2 corner, float angle) =>
        corner + Turn(SizeOf(shape) / 2, angle);

    /// <summary>Returns the shortest move that brings a corner onto one of these points, or zero if all are too far away.</summary>
    public static Vector2 FindSnap(Vector2[] corners, IEnumerable<Vector2> points, float reach)
    {
        var ways =
            from corner in corners
            from point in points
            let way = point - corner
            where way.Length() < reach
            orderby way.Length()
            select way;
        return ways.FirstOrDefault();
    }

    /// <summary>True if every corner lies on a corner of the place, whichever way the piece is turned.</summary>
    public static bool Covers(Vector2[] piece, Vector2[] place) =>
        piece.Length == place.Length
        && Array.TrueForAll(place, corner => Array.Exists(piece, other => Vector2.Distance(corner, other) < Tolerance));

    /// <summary>Separating axis test: the pieces are convex, so they overlap unless one of their sides separates them.</summary>
    public static bool Overlap(Vector2[] a, Vector2[] b) => !HasGap(a, b) && !HasGap(b, a);

    /// <summary>True if a piece lies within a figure, with no corner and no side sticking out.</summary>
    public static bool IsInside(Vector2[] piece, Vector2[] figure)
    {
        var middle = piece.Aggregate(Vector2.Add) / piece.Length;
        for (var i = 0; i < piece.Length; i++)
        {
            var next = piece[(i + 1) % piece.Length];
            for (var part = 0f; part < 1; part += .125f)
            {
                var point = Vector2.Lerp(piece[i], next, part);
                // Points on the edge count as inside.
                if (!Contains(figure, point + Vector2.Normalize(middle - point) * Tolerance))
                    return false;
            }
        }
        return true;
    }

    /// <summary>Point in polygon test (even-odd rule).</summary>
    public static bool Contains(Vector2[] figure, Vector2 point)
    {
        var isInside = false;
        for (var (i, j) = (0, figure.Length - 1); i < figure.Length; j = i++)
        {
            var a = figure[i];
            var b = figure[j];
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                isInside = !isInside;
        }
        return isInside;
    }

    private static Vector2[] Triangle(float leg) => [new(0, 0), new(leg, 0), new(0, leg)];

    private static Vector2 Turn(Vector2 way, float angle) =>
        Vector2.Transform(way, Matrix3x2.CreateRotation(angle * MathF.PI / 180));

    /// <summary>
    /// True if one side of a piece separates it from the other piece. Corners run counterclockwise, so the outside is on the right.
    /// </summary>
    private static bool HasGap(Vector2[] a, Vector2[] b)
    {
        for (var i = 0; i < a.Length; i++)
        {
            var side = Vector2.Normalize(a[(i + 1) % a.Length] - a[i]);
            var outward = new Vector2(side.Y, -side.X);
            if (b.Min(corner => Vector2.Dot(corner - a[i], outward)) > -Tolerance)
                return true;
        }
        return false;
    }
}
