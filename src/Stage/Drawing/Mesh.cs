namespace Zidaz;

/// <summary>Triangle mesh with vertex colors and optional texture coordinates and bones. Assign an array again after changing it.</summary>
public sealed class Mesh : Asset
{
    private Bounds[]? mBoneBoxes;

    public Vector3[] Positions
    {
        get;
        set => Write(ref field, value);
    } = [];

    public Vector3[] Normals
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Vertex colors in sRGB. The alpha value selects the region of a figure, in steps of 1/8.</summary>
    public Color32[] Colors
    {
        get;
        set => Write(ref field, value);
    } = [];

    public Vector2[] TextureCoordinates
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Index buffer: three vertex indices for each triangle, clockwise when seen from the front.</summary>
    public ushort[] Triangles
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Submeshes: where the triangles of each material start in <see cref="Triangles"/>. Empty for a single material.</summary>
    public int[] Parts
    {
        get;
        set => Write(ref field, value);
    } = [];

    public Bounds Box
    {
        get;
        set
        {
            field = value;
            Version++;
            FramePainter.Invalidate();
        }
    }

    internal BoneWeight[] Weights
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Names of the bones and their inverse bind matrices.</summary>
    internal string[] Bones { get; set; } = [];

    internal Matrix4x4[] RestInverses { get; set; } = [];

    internal int Version { get; private set; }

    /// <summary>Vertex and index buffers on the GPU. Managed by the window.</summary>
    internal IDisposable? GpuCopy { get; set; }

    /// <summary>Level of detail for close-ups: a version with more triangles, and the pixels per meter up to which it is good enough.</summary>
    internal (Mesh Shape, float Metre)? CloseUp { get; set; }

    /// <summary>Bounding box of the vertices that each bone influences most, in the space of the bone.</summary>
    internal ReadOnlySpan<Bounds> BoneBoxes => mBoneBoxes ??= MakeBoneBoxes();

    /// <summary>Takes over the bones of another mesh. Each vertex gets the average weights of two vertices of that mesh.</summary>
    internal void InheritBones(Mesh other, IEnumerable<(int, int)> corners)
    {
        Bones = other.Bones;
        RestInverses = other.RestInverses;
        if (other.Weights is { Length: > 0 } weights)
            Weights = [.. corners.Select(pair => BoneWeight.Between(weights[pair.Item1], weights[pair.Item2]))];
    }

    protected override void OnDestroy()
    {
        GpuCopy?.Dispose();
        GpuCopy = null;
    }

    private void Write<T>(ref T[] field, T[] value)
    {
        field = value;
        mBoneBoxes = null;
        CloseUp = null;
        Version++;
        FramePainter.Invalidate();
    }

    private Bounds[] MakeBoneBoxes()
    {
        var boxes = new Bounds[Bones.Length];
        var known = new bool[Bones.Length];
        for (var i = 0; i < Weights.Length; i++)
        {
            var w = Weights[i];
            var bone =
                w.Weight0 >= Math.Max(w.Weight1, Math.Max(w.Weight2, w.Weight3)) ? w.Bone0
                : w.Weight1 >= Math.Max(w.Weight2, w.Weight3) ? w.Bone1
                : w.Weight2 >= w.Weight3 ? w.Bone2
                : w.Bone3;
            var at = Vector3.Transform(Positions[i], RestInverses[bone]);
            boxes[bone] = known[bone] ? boxes[bone].Including(at) : new Bounds(at, Vector3.Zero);
            known[bone] = true;
        }
        return boxes;
    }
}
