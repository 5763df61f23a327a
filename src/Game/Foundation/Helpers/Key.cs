namespace DEZidaz;

using System.Collections.Concurrent;
using System.Text;

/// <summary>Hash function (CRC-32) that turns names into 32-bit keys, with a reverse lookup.</summary>
public static class Key
{
    private static readonly uint[] mCRCtable = new uint[256];
    private static readonly ConcurrentDictionary<uint, string> mValueTable = new();

    static Key() => InitializeTable();

    public static uint Get(string name)
    {
        var key = UpdateCRC(0, Encoding.UTF8.GetBytes(name));
        mValueTable[key] = name;
        return key;
    }

    /// <summary>Returns the last name that was hashed to this key, or null.</summary>
    public static string? Name(uint key) => mValueTable.GetValueOrDefault(key);

    public static uint UpdateCRC(uint crc, byte[] bytes)
    {
        crc = ~crc;
        foreach (var b in bytes)
            crc = mCRCtable[(crc ^ b) & 0xFF] ^ crc >> 8;
        return ~crc;
    }

    public static void InitializeTable()
    {
        for (uint i = 0; i < 256; i++)
        {
            var c = i;
            for (var bit = 0; bit < 8; bit++)
                c = (c & 1) != 0 ? c >> 1 ^ 0xEDB88320 : c >> 1;
            mCRCtable[i] = c;
        }
    }
}
