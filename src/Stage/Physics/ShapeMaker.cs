/*
 * Make collects the convex parts of a collider, moves their points into the space of the body and
 * chooses a shape for each part by its radius, depth and number of points. Loose faces are
 * gathered first: for a static collider they become a triangle mesh, for a moving one a single
 * convex hull. Parts that are too thin add no shape, so the result may be empty. The working lists
 * are static, so calls must not overlap.
 */
namespace Zidaz;

using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

/// <summary>Converts the convex parts of colliders to shapes of the physics library.</summary>
internal static class ShapeMaker
{
    /// <summary>Thinner shapes are left out, for example while an object grows from size zero.</summary>
    private const float Smallest = 1e-4f;

    private static readonly List<ConvexPart> Parts = [];
    private static readonly List<JTriangle> Mesh = [];
    private static readonly List<JVector> Cloud = [];

    /// <summary>Creates the shapes of a collider relative to a center and rotation.</summary>
    public static List<RigidBodyShape> Make(ColliderBase collider, Vector3 middle, Quaternion rotation, bool isMoving)
    {
        Parts.Clear();
        Mesh.Clear();
        Cloud.Clear();
        collider.AddParts(collider.ContactBox, Parts);
        var shapes = new List<RigidBodyShape>();
        // A part may have at most eight points, the corners of a box.
        Span<Vector3> points = stackalloc Vector3[8];
        foreach (var part in Parts)
        {
            var count = part.Points.Length;
            // SimulatedBody passes the inverse of the object's rotation, so this yields
            // coordinates relative to the unrotated body.
            for (var i = 0; i < count; i++)
                points[i] = Vector3.Transform(part.Points[i] - middle, rotation);
            // The order matters: a radius decides first, then a depth, and only then do eight
            // points mean a box. Its corners 1, 2 and 4 are the neighbors of corner 0.
            if (part.Radius > 0)
                AddRound(points[..count], part.Radius, shapes);
            else if (part.Depth > 0)
                AddPrism(points[..count], part.Depth, shapes);
            else if (count == 8)
                AddBox(points[0], points[1] - points[0], points[2] - points[0], points[4] - points[0], shapes);
            else if (isMoving)
                foreach (var point in points[..count])
                    Cloud.Add(JVector.UnsafeFrom(point));
            else
                Mesh.Add(
                    new JTriangle(
                        JVector.UnsafeFrom(points[0]),
                        JVector.UnsafeFrom(points[1]),
                        JVector.UnsafeFrom(points[2])
                    )
                );
        }
        if (Mesh.Count > 0)
            shapes.AddRange(TriangleShape.CreateAllShapes(new TriangleMesh(Mesh, ignoreDegenerated: true)));
        AddCloud(shapes);
        return shapes;
    }

    private static void AddRound(ReadOnlySpan<Vector3> points, float radius, List<RigidBodyShape> shapes)
    {
        if (radius < Smallest)
            return;
        // A sphere has one point, so first and last coincide and the axis is zero. Dividing by its
        // length below would give NaN.
        var axis = points[^1] - points[0];
        var length = axis.Length();
        var middle = JVector.UnsafeFrom((points[0] + points[^1]) / 2);
        if (length < Smallest)
        {
            shapes.Add(new TransformedShape(new SphereShape(radius), middle));
            return;
        }
        // The capsule shape of the library lies along the y axis and has to be turned to the
        // segment.
        var turn = JQuaternion.CreateFromToRotation(JVector.UnitY, JVector.UnsafeFrom(axis / length));
        shapes.Add(new TransformedShape(new CapsuleShape(radius, length), middle, JMatrix.CreateFromQuaternion(turn)));
    }

    /// <summary>Adds a box, which may be skewed.</summary>
    private static void AddBox(Vector3 corner, Vector3 x, Vector3 y, Vector3 z, List<RigidBodyShape> shapes)
    {
        // The triple product is the volume, negative for mirrored boxes. A box of 1 × 1 × 0 gives
        // 0 and is left out.
        if (MathF.Abs(Vector3.Dot(Vector3.Cross(x, y), z)) < Smallest * Smallest * Smallest)
            return;
        // The edges become the columns of a matrix that stretches a unit cube, which also covers
        // skewed boxes.
        var edges = JMatrix.FromColumns(JVector.UnsafeFrom(x), JVector.UnsafeFrom(y), JVector.UnsafeFrom(z));
        shapes.Add(new TransformedShape(new BoxShape(1), JVector.UnsafeFrom(corner + (x + y + z) / 2), edges));
    }

    private static void AddPrism(ReadOnlySpan<Vector3> points, float depth, List<RigidBodyShape> shapes)
    {
        // The depth extends to both sides of the outline, so the prism is twice as thick.
        var back = new Vector3(0, 0, depth);
        if (
            points.Length == 4
            && Vector3.DistanceSquared(points[0] + points[2], points[1] + points[3]) < 1e-6f * depth * depth
        )
        {
            // Four points form a parallelogram if both diagonals have the same midpoint. Points
            // follow the outline, so the neighbors of point 0 are 1 and 3.
            AddBox(points[0] - back, points[1] - points[0], points[3] - points[0], back * 2, shapes);
            return;
        }
        if (Vector3.Cross(points[1] - points[0], points[2] - points[0]).Length() < Smallest * Smallest)
            return;
        foreach (var point in points)
            Cloud.AddRange([JVector.UnsafeFrom(point - back), JVector.UnsafeFrom(point + back)]);
        // This also empties the list, so the next prism becomes a hull of its own.
        AddCloud(shapes);
    }

    private static void AddCloud(List<RigidBodyShape> shapes)
    {
        if (Cloud.Count == 0)
            return;
        // The library throws if the points span no volume. The collider then loses only this
        // shape.
        try
        {
            shapes.Add(new PointCloudShape(new VertexSupportMap(Cloud)));
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException)
        {
            Log.Warn($"A collider has no volume, so bodies pass through it: {e.Message}");
        }
        Cloud.Clear();
    }
}
