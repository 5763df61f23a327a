namespace Zidaz;

using System.Buffers.Binary;
using System.Security.Cryptography;

/// <summary>128-bit content hash of an archive (the first half of its SHA-256).</summary>
public readonly record struct Hash128(ulong High, ulong Low)
{
    public static Hash128 Of(ReadOnlySpan<byte> content)
    {
        var hash = SHA256.HashData(content);
        return new Hash128(
            BinaryPrimitives.ReadUInt64BigEndian(hash),
            BinaryPrimitives.ReadUInt64BigEndian(hash.AsSpan(8))
        );
    }

    public static Hash128 Parse(string hex) => new(Convert.ToUInt64(hex[..16], 16), Convert.ToUInt64(hex[16..32], 16));

    public override string ToString() => $"{High:x16}{Low:x16}";
}
