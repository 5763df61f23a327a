namespace Zidaz;

/// <summary>Triangles with normals, colours and, if they need them, texture coordinates and bones.</summary>
public sealed class Mesh : Asset
{
    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    /// <summary>In linear light; the alpha holds the region that a tint reaches.</summary>
    public Color32[] Colors { get; set; } = [];

    public Vector2[] TextureCoordinates { get; set; } = [];

    /// <summary>Three for each triangle.</summary>
    public ushort[] Triangles { get; set; } = [];

    public Bounds Box { get; set; }

    internal BoneWeight[] Weights { get; set; } = [];

    /// <summary>Names of the bones and their inverse rest matrices.</summary>
    internal string[] Bones { get; set; } = [];

    internal Matrix4x4[] RestInverses { get; set; } = [];
}
