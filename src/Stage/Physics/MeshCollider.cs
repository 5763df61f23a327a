namespace Zidaz;

/// <summary>Rays that meet it also tell the texture coordinate.</summary>
public sealed class MeshCollider : Collider
{
    private static readonly List<int> Found = [];

    private BoxTree? mTree;
    private (Mesh Mesh, int Version) mTreeOf;

    /// <summary>Without one, that of the renderer beside it.</summary>
    public Mesh? Mesh { get; set => Change(ref field, value); }

    public override Bounds WorldBox => Shape is { } mesh ? mesh.Box.Transformed(Transform.World) : new Bounds(Transform.Position, Vector3.Zero);

    internal override Form Form => new([], 0);

    private Mesh? Shape => Mesh != null ? Mesh : Get<MeshRenderer>() is { } renderer ? renderer.Mesh : null;

    /// <summary>Its triangles, in the world, that lie in a box.</summary>
    internal IEnumerable<Form> Triangles(Bounds box)
    {
        if (Shape is not { } mesh || !Matrix4x4.Invert(Transform.World, out var inverse)) yield break;
        var found = new List<int>();
        Tree(mesh).Collect(box.Transformed(inverse), found);
        foreach (var triangle in found)
            yield return new Form([Corner(mesh, triangle, 0), Corner(mesh, triangle, 1), Corner(mesh, triangle, 2)], 0);
    }

    internal override bool Meets(Ray ray, ref RayHit hit)
    {
        if (Shape is not { } mesh || !Matrix4x4.Invert(Transform.World, out var inverse)) return false;
        var (origin, way) = (Vector3.Transform(ray.Origin, inverse), Vector3.TransformNormal(ray.Direction, inverse));
        Found.Clear();
        Tree(mesh).Collect(new Ray(origin, way), hit.Distance, Found);
        var isHit = false;
        foreach (var triangle in Found)
        {
            var (i, j, k) = (mesh.Triangles[triangle * 3], mesh.Triangles[triangle * 3 + 1], mesh.Triangles[triangle * 3 + 2]);
            var (a, ab, ac) = (mesh.Positions[i], mesh.Positions[j] - mesh.Positions[i], mesh.Positions[k] - mesh.Positions[i]);
            var cross = Vector3.Cross(way, ac);
            var area = Vector3.Dot(ab, cross);
            // Seen from behind it is not there.
            if (area <= 1e-12f) continue;
            var away = origin - a;
            var u = Vector3.Dot(away, cross) / area;
            var turned = Vector3.Cross(away, ab);
            var v = Vector3.Dot(way, turned) / area;
            var distance = Vector3.Dot(ac, turned) / area;
            if (u < 0 || v < 0 || u + v > 1 || distance < 0 || distance >= hit.Distance) continue;
            var normal = Vector3.TransformNormal(Vector3.Cross(ab, ac), Matrix4x4.Transpose(inverse));
            var place = mesh.TextureCoordinates is { Length: > 0 } uv ? uv[i] * (1 - u - v) + uv[j] * u + uv[k] * v : default;
            hit = new RayHit(this, ray.Origin + ray.Direction * distance, Vector3.Normalize(normal), distance, place);
            isHit = true;
        }
        return isHit;
    }

    private Vector3 Corner(Mesh mesh, int triangle, int corner) => Transform.ToWorld(mesh.Positions[mesh.Triangles[triangle * 3 + corner]]);

    private BoxTree Tree(Mesh mesh)
    {
        if (mTree != null && mTreeOf == (mesh, mesh.Version)) return mTree;
        mTreeOf = (mesh, mesh.Version);
        var boxes = new Bounds[mesh.Triangles.Length / 3];
        for (var i = 0; i < boxes.Length; i++)
        {
            var (a, b, c) = (mesh.Positions[mesh.Triangles[i * 3]], mesh.Positions[mesh.Triangles[i * 3 + 1]], mesh.Positions[mesh.Triangles[i * 3 + 2]]);
            boxes[i] = Bounds.FromCorners(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        }
        return mTree = new BoxTree(boxes);
    }
}
