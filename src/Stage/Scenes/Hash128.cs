namespace Zidaz;

/// <summary>A hash of an archive's content.</summary>
public readonly record struct Hash128(ulong High, ulong Low)
{
    public static Hash128 Parse(string hex) => new(Convert.ToUInt64(hex[..16], 16), Convert.ToUInt64(hex[16..32], 16));

    public override string ToString() => $"{High:x16}{Low:x16}";
}
