namespace Zidaz;

/// <summary>The four bones that move a corner, and how strongly (in 255ths).</summary>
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
    /// <summary>For a corner in the middle between two others.</summary>
    public static BoneWeight Between(BoneWeight a, BoneWeight b)
    {
        if (a == b)
            return a;
        Span<int> shares = stackalloc int[256];
        foreach (var w in (ReadOnlySpan<BoneWeight>)[a, b])
        {
            shares[w.Bone0] += w.Weight0;
            shares[w.Bone1] += w.Weight1;
            shares[w.Bone2] += w.Weight2;
            shares[w.Bone3] += w.Weight3;
        }
        Span<(byte Bone, int Share)> strongest = stackalloc (byte, int)[4];
        var total = 0;
        foreach (ref var one in strongest)
        {
            for (var bone = 0; bone < shares.Length; bone++)
                if (shares[bone] > one.Share)
                    one = ((byte)bone, shares[bone]);
            shares[one.Bone] = 0;
            total += one.Share;
        }
        for (var i = 1; i < 4; i++)
            strongest[i].Share = strongest[i].Share * 255 / total;
        var rest = 255 - strongest[1].Share - strongest[2].Share - strongest[3].Share;
        return new BoneWeight(
            strongest[0].Bone,
            strongest[1].Bone,
            strongest[2].Bone,
            strongest[3].Bone,
            (byte)rest,
            (byte)strongest[1].Share,
            (byte)strongest[2].Share,
            (byte)strongest[3].Share
        );
    }
}
