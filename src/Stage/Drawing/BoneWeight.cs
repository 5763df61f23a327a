namespace Zidaz;

/// <summary>Skinning data of a vertex: the four bones that move it and their weights (out of 255).</summary>
internal record struct BoneWeight(
    byte Bone0,
    byte Bone1,
    byte Bone2,
    byte Bone3,
    byte Weight0,
    byte Weight1,
    byte Weight2,
    byte Weight3
)
{
    /// <summary>Returns the average of two vertices' bone weights, reduced to the four strongest bones.</summary>
    public static BoneWeight Between(BoneWeight a, BoneWeight b)
    {
        if (a == b)
            return a;
        // Each entry holds a weight in its upper bytes and the bone in its lowest byte, so that sorting orders them by weight.
        Span<int> shares = stackalloc int[8];
        Add(shares, a.Weight0, a.Bone0);
        Add(shares, a.Weight1, a.Bone1);
        Add(shares, a.Weight2, a.Bone2);
        Add(shares, a.Weight3, a.Bone3);
        Add(shares, b.Weight0, b.Bone0);
        Add(shares, b.Weight1, b.Bone1);
        Add(shares, b.Weight2, b.Bone2);
        Add(shares, b.Weight3, b.Bone3);
        shares.Sort(static (one, other) => other - one);
        var total = (shares[0] >> 8) + (shares[1] >> 8) + (shares[2] >> 8) + (shares[3] >> 8);
        var second = (shares[1] >> 8) * 255 / total;
        var third = (shares[2] >> 8) * 255 / total;
        var fourth = (shares[3] >> 8) * 255 / total;
        return new BoneWeight(
            (byte)shares[0],
            (byte)shares[1],
            (byte)shares[2],
            (byte)shares[3],
            (byte)(255 - second - third - fourth),
            (byte)second,
            (byte)third,
            (byte)fourth
        );
    }

    private static void Add(Span<int> shares, byte weight, byte bone)
    {
        if (weight == 0)
            return;
        var i = 0;
        while (shares[i] != 0 && (byte)shares[i] != bone)
            i++;
        shares[i] = (shares[i] | bone) + (weight << 8);
    }
}
