/*
 * Turns the numeric encoding codes of binary resources into .NET encodings; only UTF-16 also
 * depends on the byte order that is passed in.
 */
namespace DEZidaz.Content.Util;

using System.Text;

/// <summary>Text encodings of binary resources.</summary>
public static class StringEncoding
{
    public const uint ASCII = 0;
    public const uint NATIVE = 1;
    public const uint UTF8 = 2;
    public const uint UTF16 = 3;
    public const uint UNICODE = UTF16;
    public const uint UTF32 = 4;

    /// <summary>Stands for a text that is null.</summary>
    public const uint INVALID = 0xFFFFFFFF;

    /// <summary>Returns null for encodings that resources don't support.</summary>
    public static Encoding? GetTextEncoding(uint inEncoding, Endian inEndian)
    {
        switch (inEncoding)
        {
            // The order is the one given if pSwap is set, otherwise Endian.pNative. If it is
            // neither BIG nor LITTLE, the guard fails and the code falls to default, like NATIVE
            // and UTF32: an error is logged and null returned.
            case UTF16
                when (inEndian.pSwap ? inEndian.pEndian : Endian.pNative)
                    is var order
                        and (Endian.BIG or Endian.LITTLE):
                return order == Endian.BIG ? Encoding.BigEndianUnicode : Encoding.Unicode;
            case UTF8:
                return Encoding.UTF8;
            case ASCII:
                return Encoding.ASCII;
            default:
                Log.Error($"ERROR: Unsupported encoding!! {inEncoding}");
                return null;
        }
    }
}
