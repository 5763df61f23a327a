namespace Zidaz.Desktop;

/// <summary>Vertex with position and packed normal in 16 bytes, as stored in vertex buffers.</summary>
internal readonly record struct PackedVertex(Vector3 Position, uint Normal)
{
    public static PackedVertex[] Of(Mesh mesh)
    {
        var vertices = new PackedVertex[mesh.Positions.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new PackedVertex(
                mesh.Positions[i],
                Pack(i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY)
            );
        return vertices;
    }

    /// <summary>Packs a normal with ten bits per axis.</summary>
    public static uint Pack(Vector3 normal)
    {
        var n = normal * 511;
        return (uint)(int)n.X & 1023 | ((uint)(int)n.Y & 1023) << 10 | ((uint)(int)n.Z & 1023) << 20;
    }
}
