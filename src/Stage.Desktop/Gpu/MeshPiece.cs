namespace Zidaz.Desktop;

/// <summary>Triangles of a large mesh that lie near one another, so that those out of view needn't be drawn.</summary>
/// <param name="First">The first corner in the list of triangles.</param>
/// <param name="End">The one after its last.</param>
internal readonly record struct MeshPiece(int First, int End, Bounds Box)
{
    private const int Corners = 3 * 256;

    /// <summary>Brings the triangles of each part of a mesh into an order in which neighbours follow one another.</summary>
    /// <returns>No pieces if the mesh is small.</returns>
    public static (ushort[] Triangles, MeshPiece[] Pieces) Divide(Mesh mesh)
    {
        if (mesh.Triangles.Length <= 2 * Corners)
            return (mesh.Triangles, []);
        var triangles = new ushort[mesh.Triangles.Length];
        var pieces = new List<MeshPiece>();
        var parts = mesh.Parts.Length == 0 ? [0] : mesh.Parts;
        for (var part = 0; part < parts.Length; part++)
        {
            var first = parts[part];
            var end = part == parts.Length - 1 ? triangles.Length : parts[part + 1];
            Sort(mesh, triangles, first, end);
            for (; first < end; first += Corners)
                pieces.Add(Make(mesh, triangles, first, Math.Min(first + Corners, end)));
        }
        return (triangles, [.. pieces]);
    }

    private static void Sort(Mesh mesh, ushort[] sorted, int first, int end)
    {
        var places = new uint[(end - first) / 3];
        var order = new int[places.Length];
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = first + i * 3;
            places[i] = PlaceOf(mesh.Positions[mesh.Triangles[order[i]]], mesh.Box);
        }
        Array.Sort(places, order);
        for (var i = 0; i < order.Length; i++)
            Array.Copy(mesh.Triangles, order[i], sorted, first + i * 3, 3);
    }

    /// <summary>Halves the box again and again along each axis: places with near numbers lie near one another.</summary>
    private static uint PlaceOf(Vector3 at, Bounds box)
    {
        const int Halvings = 8;
        var part = (at - box.Min) / Vector3.Max(box.Size, new Vector3(1e-6f)) * ((1 << Halvings) - 1);
        var (x, y, z) = ((uint)part.X, (uint)part.Y, (uint)part.Z);
        var place = 0u;
        for (var bit = Halvings - 1; bit >= 0; bit--)
            place = place << 3 | (x >> bit & 1) << 2 | (y >> bit & 1) << 1 | z >> bit & 1;
        return place;
    }

    private static MeshPiece Make(Mesh mesh, ushort[] triangles, int first, int end)
    {
        var box = new Bounds(mesh.Positions[triangles[first]], Vector3.Zero);
        for (var i = first + 1; i < end; i++)
            box = box.Including(mesh.Positions[triangles[i]]);
        return new MeshPiece(first, end, box);
    }
}
