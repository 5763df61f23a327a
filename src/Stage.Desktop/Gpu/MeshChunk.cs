namespace Zidaz.Desktop;

/// <summary>Chunk of a large mesh with neighboring triangles, for frustum culling.</summary>
/// <param name="First">First index in the triangle list.</param>
/// <param name="End">End of the range in the triangle list (exclusive).</param>
internal readonly record struct MeshChunk(int First, int End, Bounds Box)
{
    private const int Corners = 3 * 256;

    /// <summary>Sorts the triangles of each submesh by position and divides them into chunks.</summary>
    /// <returns>The sorted index buffer and its chunks. No chunks if the mesh is small.</returns>
    public static (ushort[] Triangles, MeshChunk[] Pieces) Divide(Mesh mesh)
    {
        if (mesh.Triangles.Length <= 2 * Corners)
            return (mesh.Triangles, []);
        var triangles = new ushort[mesh.Triangles.Length];
        var chunks = new List<MeshChunk>();
        var parts = mesh.Parts.Length == 0 ? [0] : mesh.Parts;
        for (var part = 0; part < parts.Length; part++)
        {
            var first = parts[part];
            var end = part == parts.Length - 1 ? triangles.Length : parts[part + 1];
            Sort(mesh, triangles, first, end);
            for (; first < end; first += Corners)
                chunks.Add(Make(mesh, triangles, first, Math.Min(first + Corners, end)));
        }
        return (triangles, [.. chunks]);
    }

    private static void Sort(Mesh mesh, ushort[] sorted, int first, int end)
    {
        var places = new uint[(end - first) / 3];
        var order = new int[places.Length];
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = first + i * 3;
            places[i] = MortonCodeOf(mesh.Positions[mesh.Triangles[order[i]]], mesh.Box);
        }
        Array.Sort(places, order);
        for (var i = 0; i < order.Length; i++)
            Array.Copy(mesh.Triangles, order[i], sorted, first + i * 3, 3);
    }

    /// <summary>Returns the position on a Z-order (Morton) curve, on which nearby values are mostly close to each other in space.</summary>
    private static uint MortonCodeOf(Vector3 at, Bounds box)
    {
        const int Halvings = 8;
        var part = (at - box.Min) / Vector3.Max(box.Size, new Vector3(1e-6f)) * ((1 << Halvings) - 1);
        var (x, y, z) = ((uint)part.X, (uint)part.Y, (uint)part.Z);
        var place = 0u;
        for (var bit = Halvings - 1; bit >= 0; bit--)
            place = place << 3 | (x >> bit & 1) << 2 | (y >> bit & 1) << 1 | z >> bit & 1;
        return place;
    }

    private static MeshChunk Make(Mesh mesh, ushort[] triangles, int first, int end)
    {
        var box = new Bounds(mesh.Positions[triangles[first]], Vector3.Zero);
        for (var i = first + 1; i < end; i++)
            box = box.Including(mesh.Positions[triangles[i]]);
        return new MeshChunk(first, end, box);
    }
}
