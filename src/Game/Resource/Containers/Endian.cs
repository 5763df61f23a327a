namespace DEZidaz.Content.Util;

using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

/// <summary>A byte order to write in or read from, whatever this machine's own is.</summary>
public class Endian(byte inTarget)
{
    public const byte NATIVE = 0;
    public const byte BIG = 1;
    public const byte LITTLE = 2;

    private static readonly Endian[] mEndianList = [new(NATIVE), new(BIG), new(LITTLE)];

    public static byte pNative => BitConverter.IsLittleEndian ? LITTLE : BIG;

    /// <summary>0 if it is the machine's own.</summary>
    public byte pEndian { get; } = inTarget == pNative ? NATIVE : inTarget;

    public bool pSwap => pEndian != NATIVE;

    /// <summary>Null for an unknown order.</summary>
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

    /// <summary>Takes a number from the buffer's first bytes.</summary>
    public void Swap<T>(byte[] inBuffer, out T outValue)
        where T : struct, INumber<T>
    {
        if (pSwap)
            ReverseBytes(inBuffer, Unsafe.SizeOf<T>());
        outValue = MemoryMarshal.Read<T>(inBuffer);
    }
}
