namespace DEZidaz.Content.Util;

using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>Byte order (endianness) for reading and writing, independent of the machine's own.</summary>
public class Endian(byte inTarget)
{
    public const byte NATIVE = 0;
    public const byte BIG = 1;
    public const byte LITTLE = 2;

    private static readonly Endian[] mEndianList = [new(NATIVE), new(BIG), new(LITTLE)];

    public static byte pNative => BitConverter.IsLittleEndian ? LITTLE : BIG;

    /// <summary>Byte order, or 0 if it is the machine's own.</summary>
    public byte pEndian { get; } = inTarget == pNative ? NATIVE : inTarget;

    public bool pSwap => pEndian != NATIVE;

    /// <summary>Returns null for an unknown byte order.</summary>
    public static Endian? Get(uint inTarget) => mEndianList.ElementAtOrDefault((byte)inTarget);

    public static void ReverseBytes(byte[] inBuffer, int inCount) => Array.Reverse(inBuffer, 0, inCount);

    public void Swap(ref short ioValue) => ioValue = pSwap ? BinaryPrimitives.ReverseEndianness(ioValue) : ioValue;

    public void Swap(ref ushort ioValue) => ioValue = pSwap ? BinaryPrimitives.ReverseEndianness(ioValue) : ioValue;

    public void Swap(ref int ioValue) => ioValue = pSwap ? BinaryPrimitives.ReverseEndianness(ioValue) : ioValue;

    public void Swap(ref uint ioValue) => ioValue = pSwap ? BinaryPrimitives.ReverseEndianness(ioValue) : ioValue;

    public void Swap(ref float ioValue)
    {
        var bits = BitConverter.SingleToUInt32Bits(ioValue);
        Swap(ref bits);
        ioValue = BitConverter.UInt32BitsToSingle(bits);
    }

    /// <summary>Reads a number from the start of the buffer.</summary>
    public void Swap<T>(byte[] inBuffer, out T outValue)
        where T : struct, INumber<T>
    {
        if (pSwap)
            ReverseBytes(inBuffer, Unsafe.SizeOf<T>());
        outValue = MemoryMarshal.Read<T>(inBuffer);
    }
}
