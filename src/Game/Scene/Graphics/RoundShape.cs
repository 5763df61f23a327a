namespace DEZidaz;

using System.Runtime.CompilerServices;

/// <summary>
/// Models are light, since many of them stand in a world. Where one alone is seen from near, this gives it more triangles, bent the way in
/// which its normals turn. Edges stay edges, and flat sides flat.
/// </summary>
public static class RoundShape
{
    private const int Steps = 2;
    private const int MostTriangles = 3000;

    /// <summary>Normals of one place that differ by more make an edge.</summary>
    private const float SameNormal = .95f;

    private static readonly ConditionalWeakTable<Mesh, Mesh> Known = [];

    /// <summary>All parts of a thing but one, such as a box. What is round already stays as it is.</summary>
    public static void Apply(SceneObject thing, SceneObject? except = null)
    {
        foreach (var renderer in thing.GetAllBelow<MeshRenderer>(true))
            if (IsMeant(renderer) && renderer.Mesh.OrNull() is { } mesh)
                renderer.Mesh = Find(mesh);
        foreach (var renderer in thing.GetAllBelow<SkinnedRenderer>(true))
            if (IsMeant(renderer) && renderer.Mesh.OrNull() is { } mesh)
                renderer.Mesh = Find(mesh);

        bool IsMeant(Renderer renderer) => except == null || !renderer.Owner.IsBelow(except);
    }

    public static Mesh Smooth(Mesh mesh)
    {
        for (
            var step = 0;
            step < Steps && mesh.Triangles.Length / 3 <= MostTriangles && mesh.Normals.Length == mesh.Positions.Length;
            step++
        )
            mesh = Divide(mesh);
        return mesh;
    }

    private static Mesh Find(Mesh mesh)
    {
        var round = Known.GetValue(mesh, Smooth);
        Known.TryAdd(round, round);
        return round;
    }

    // Each triangle becomes four.
    private static Mesh Divide(Mesh mesh)
    {
        var places = mesh.Positions.ToList();
        var normals = mesh.Normals.ToList();
        var colors = mesh.Colors.ToList();
        var pictures = mesh.TextureCoordinates.ToList();
        var edges = FindEdges(mesh);
        var middles = new Dictionary<(int, int), ushort>();
        var triangles = new List<ushort>(mesh.Triangles.Length * 4);
        var corners = Enumerable.Range(0, places.Count).Select(i => (i, i)).ToList();
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var a = mesh.Triangles[i];
            var b = mesh.Triangles[i + 1];
            var c = mesh.Triangles[i + 2];
            var ab = Middle(a, b);
            var bc = Middle(b, c);
            var ca = Middle(c, a);
            triangles.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
        }
        var divided = new Mesh
        {
            Name = mesh.Name,
            Positions = [.. places],
            Normals = [.. normals],
            Colors = [.. colors],
            TextureCoordinates = [.. pictures],
            Triangles = [.. triangles],
            Parts = Array.ConvertAll(mesh.Parts, part => part * 4),
            Box = mesh.Box,
        };
        divided.Follow(mesh, corners);
        return divided;

        ushort Middle(int from, int to)
        {
            var key = (Math.Min(from, to), Math.Max(from, to));
            if (middles.TryGetValue(key, out var known))
                return known;
            var p = places[from];
            var q = places[to];
            var m = normals[from];
            var n = normals[to];
            var way = q - p;
            var middle = (p + q) / 2;
            var normal = m + n;
            // On a round side both ends lean away alike; a flat one with a soft rim stays flat.
            var lean = Vector3.Dot(way, m);
            var other = -Vector3.Dot(way, n);
            var bend = MathF.MinMagnitude((lean + other) / 2, 2 * MathF.MinMagnitude(lean, other));
            if (lean * other > 0 && !(edges.Contains(p) && edges.Contains(q)))
                middle -= normal * (bend / 8);
            corners.Add(key);
            places.Add(middle);
            normals.Add(Vector3.Normalize(normal));
            if (colors.Count > 0)
                colors.Add(Mix(colors[from], colors[to]));
            if (pictures.Count > 0)
                pictures.Add((pictures[from] + pictures[to]) / 2);
            return middles[key] = (ushort)(places.Count - 1);
        }
    }

    // Both sides of an edge would bend away from each other.
    private static HashSet<Vector3> FindEdges(Mesh mesh)
    {
        var first = new Dictionary<Vector3, Vector3>();
        var edges = new HashSet<Vector3>();
        for (var i = 0; i < mesh.Positions.Length; i++)
            if (
                !first.TryAdd(mesh.Positions[i], mesh.Normals[i])
                && Vector3.Dot(first[mesh.Positions[i]], mesh.Normals[i]) < SameNormal
            )
                edges.Add(mesh.Positions[i]);
        return edges;
    }

    // The alpha names a region, which isn't mixed.
    private static Color32 Mix(Color32 a, Color32 b) =>
        new((byte)((a.R + b.R) / 2), (byte)((a.G + b.G) / 2), (byte)((a.B + b.B) / 2), a.A);
}
