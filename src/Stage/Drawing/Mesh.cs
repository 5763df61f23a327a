namespace Zidaz;

/// <summary>Triangles with normals, colours and, if they need them, texture coordinates and bones. Assign an array again after changing it.</summary>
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

    /// <summary>As they stand on the screen; the alpha tells which of a figure's regions it is, in steps of 1/8.</summary>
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

    /// <summary>Three for each triangle, clockwise from the front.</summary>
    public ushort[] Triangles
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Where the triangles of each material begin (in <see cref="Triangles"/>); a single material without any.</summary>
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
            Picture.Change();
        }
    }

    internal BoneWeight[] Weights
    {
        get;
        set => Write(ref field, value);
    } = [];

    /// <summary>Names of the bones and their inverse rest matrices.</summary>
    internal string[] Bones { get; set; } = [];

    internal Matrix4x4[] RestInverses { get; set; } = [];

    internal int Version { get; private set; }

    /// <summary>What the window keeps of it on the GPU.</summary>
    internal IDisposable? GpuCopy { get; set; }

    /// <summary>The same shape with more triangles for who sees it from near, and how many pixels a metre may take there.</summary>
    internal (Mesh Shape, float Metre)? Rounder { get; set; }

    /// <summary>The box round all that a bone moves most, seen from the bone.</summary>
    internal ReadOnlySpan<Bounds> BoneBoxes => mBoneBoxes ??= MakeBoneBoxes();

    /// <summary>Moves with the bones of another mesh: each corner as the middle between two of that one's, or as one that is named twice.</summary>
    internal void Follow(Mesh other, IEnumerable<(int, int)> corners)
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
        Rounder = null;
        Version++;
        Picture.Change();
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
