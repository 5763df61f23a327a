namespace Zidaz;

using System.Runtime.CompilerServices;

/// <summary>Bounding volume hierarchy (BVH) of a mesh's triangles, for fast raycasts. Shared by all colliders with the same mesh.</summary>
internal sealed class MeshTree
{
    /// <summary>Stack size for traversing the tree. Sufficient for any mesh with up to 65,536 vertices.</summary>
    private const int Deepest = 64;

    private const int LeafSize = 4;

    private static readonly ConditionalWeakTable<Mesh, MeshTree> Known = [];

    private record struct Node(Vector3 Min, Vector3 Max, int First, int Count, int Right);

    private readonly Mesh mMesh;
    private readonly int mVersion;
    private readonly int[] mOrder;
    private readonly List<Node> mNodes = [];

    private MeshTree(Mesh mesh)
    {
        mMesh = mesh;
        mVersion = mesh.Version;
        var middles = new Vector3[mesh.Triangles.Length / 3];
        mOrder = new int[middles.Length];
        for (var i = 0; i < middles.Length; i++)
        {
            var (a, b, c) = Corners(i);
            mOrder[i] = i;
            middles[i] = (a + b + c) / 3;
        }
        if (mOrder.Length > 0)
            Build(0, mOrder.Length, middles, new float[mOrder.Length]);
    }

    public static MeshTree Of(Mesh mesh)
    {
        if (Known.TryGetValue(mesh, out var tree) && tree.mVersion == mesh.Version)
            return tree;
        tree = new MeshTree(mesh);
        Known.AddOrUpdate(mesh, tree);
        return tree;
    }

    /// <summary>Finds the nearest triangle that a ray hits from the front. Distances are multiples of the direction's length.</summary>
    public bool IntersectsRay(
        Vector3 origin,
        Vector3 direction,
        out float distance,
        out Vector3 normal,
        out Vector2 textureCoordinate
    )
    {
        distance = float.PositiveInfinity;
        normal = default;
        textureCoordinate = default;
        if (mNodes.Count == 0)
            return false;
        var inverse = Vector3.One / direction;
        Span<int> open = stackalloc int[Deepest];
        var count = 1;
        var best = -1;
        var weights = default(Vector2);
        open[0] = 0;
        while (count > 0)
        {
            var index = open[--count];
            var node = mNodes[index];
            if (!Passes(node, origin, inverse, distance))
                continue;
            if (node.Count == 0)
            {
                open[count++] = node.Right;
                open[count++] = index + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                var (a, b, c) = Corners(mOrder[i]);
                if (!IntersectsTriangle(origin, direction, a, b, c, out var to, out var at) || to >= distance)
                    continue;
                distance = to;
                best = mOrder[i];
                weights = at;
            }
        }
        if (best < 0)
            return false;
        var (p, q, r) = Corners(best);
        normal = Vector3.Cross(q - p, r - p);
        if (mMesh.TextureCoordinates.Length > 0)
        {
            var (u, v, w) = Corners(best, mMesh.TextureCoordinates);
            textureCoordinate = u + (v - u) * weights.X + (w - u) * weights.Y;
        }
        return true;
    }

    /// <summary>Adds the triangles that overlap a box in mesh space, transformed to world space.</summary>
    public void AddParts(Bounds near, Matrix4x4 world, List<ConvexPart> parts)
    {
        if (mNodes.Count == 0)
            return;
        Span<int> open = stackalloc int[Deepest];
        var count = 1;
        open[0] = 0;
        while (count > 0)
        {
            var index = open[--count];
            var node = mNodes[index];
            if (!near.Overlaps(Bounds.FromCorners(node.Min, node.Max)))
                continue;
            if (node.Count == 0)
            {
                open[count++] = node.Right;
                open[count++] = index + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                var (a, b, c) = Corners(mOrder[i]);
                parts.Add(
                    new ConvexPart([
                        Vector3.Transform(a, world),
                        Vector3.Transform(b, world),
                        Vector3.Transform(c, world),
                    ])
                );
            }
        }
    }

    private static bool Passes(in Node node, Vector3 origin, Vector3 inverse, float most)
    {
        var low = (node.Min - origin) * inverse;
        var high = (node.Max - origin) * inverse;
        var near = Vector3.Min(low, high);
        var far = Vector3.Max(low, high);
        // A ray in the plane of a side yields NaN, which Math.Max and Math.Min would propagate.
        var enter = float.MaxNumber(float.MaxNumber(near.X, near.Y), float.MaxNumber(near.Z, 0));
        var leave = float.MinNumber(float.MinNumber(far.X, far.Y), float.MinNumber(far.Z, most));
        return enter <= leave;
    }

    private static bool IntersectsTriangle(
        Vector3 origin,
        Vector3 direction,
        Vector3 a,
        Vector3 b,
        Vector3 c,
        out float distance,
        out Vector2 at
    )
    {
        var ab = b - a;
        var ac = c - a;
        var across = Vector3.Cross(direction, ac);
        var facing = Vector3.Dot(ab, across);
        distance = 0;
        at = default;
        if (!(facing > 0))
            return false;
        var from = origin - a;
        var u = Vector3.Dot(from, across) / facing;
        if (u is < 0 or > 1)
            return false;
        var turned = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, turned) / facing;
        if (v < 0 || u + v > 1)
            return false;
        distance = Vector3.Dot(ac, turned) / facing;
        at = new Vector2(u, v);
        return distance >= 0;
    }

    private (Vector3 A, Vector3 B, Vector3 C) Corners(int triangle) => Corners(triangle, mMesh.Positions);

    private (T A, T B, T C) Corners<T>(int triangle, T[] values)
    {
        var corners = mMesh.Triangles.AsSpan(triangle * 3, 3);
        return (values[corners[0]], values[corners[1]], values[corners[2]]);
    }

    private void Build(int first, int count, Vector3[] middles, float[] keys)
    {
        var min = new Vector3(float.PositiveInfinity);
        var max = new Vector3(float.NegativeInfinity);
        for (var i = first; i < first + count; i++)
        {
            var (a, b, c) = Corners(mOrder[i]);
            min = Vector3.Min(min, Vector3.Min(a, Vector3.Min(b, c)));
            max = Vector3.Max(max, Vector3.Max(a, Vector3.Max(b, c)));
        }
        var index = mNodes.Count;
        mNodes.Add(new Node(min, max, first, count <= LeafSize ? count : 0, 0));
        if (count <= LeafSize)
            return;
        var size = max - min;
        var axis =
            size.X >= size.Y && size.X >= size.Z ? 0
            : size.Y >= size.Z ? 1
            : 2;
        for (var i = first; i < first + count; i++)
            keys[i] = middles[mOrder[i]][axis];
        Array.Sort(keys, mOrder, first, count);
        Build(first, count / 2, middles, keys);
        mNodes[index] = mNodes[index] with { Right = mNodes.Count };
        Build(first + count / 2, count - count / 2, middles, keys);
    }
}
