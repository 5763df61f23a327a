namespace Zidaz;

/// <summary>The four bones that move a corner, and how strongly (in 255ths).</summary>
internal record struct BoneWeight(byte Bone0, byte Bone1, byte Bone2, byte Bone3, byte Weight0, byte Weight1, byte Weight2, byte Weight3);
