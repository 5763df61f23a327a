/*
 * Reads numbers and raw bytes in the machine's or a given byte order. Numbers pass through one
 * shared four-byte buffer, so a reader can't serve several threads at once. Lengths are checked
 * against the rest of the stream, which therefore has to be seekable. The version and attributes
 * are set by EntryListHeaderAssign for later readers of the same resource.
 */
namespace DEZidaz.Content.Util;

using System.Numerics;
using System.Runtime.CompilerServices;

public static partial class DataIO
{
    /// <summary>Binary reader for the machine's own or another byte order. Throws if there is less data than requested.</summary>
    public class BinaryResourceReader(Stream inStream) : BinaryReader(inStream)
    {
        public const int READ_BUFFER_SIZE = 4;

        private readonly byte[] mReadBuffer = new byte[READ_BUFFER_SIZE];

        public BinaryResourceReader(byte[] inBytes)
            : this(new MemoryStream(inBytes)) { }

        public byte mVersion { get; set; }
        public byte mAttributes { get; set; }

        public override short ReadInt16() => BitConverter.ToInt16(Fill(2));

        public override ushort ReadUInt16() => BitConverter.ToUInt16(Fill(2));

        public override int ReadInt32() => BitConverter.ToInt32(Fill(4));

        public override uint ReadUInt32() => BitConverter.ToUInt32(Fill(4));

        public override float ReadSingle() => BitConverter.ToSingle(Fill(4));

        public short ReadInt16(Endian inEndian) => Read<short>(inEndian);

        public ushort ReadUInt16(Endian inEndian) => Read<ushort>(inEndian);

        public int ReadInt32(Endian inEndian) => Read<int>(inEndian);

        public uint ReadUInt32(Endian inEndian) => Read<uint>(inEndian);

        public float ReadSingle(Endian inEndian) => Read<float>(inEndian);

        public override byte[] ReadBytes(int count)
        {
            // The base method would return a shorter array at the end of the stream instead of
            // throwing.
            Expect(count);
            return base.ReadBytes(count);
        }

        public void Advance(long inCount)
        {
            // Seeking past the end may succeed silently, so it is checked first. Negative steps
            // are refused too.
            Expect(inCount);
            BaseStream.Seek(inCount, SeekOrigin.Current);
        }

        // Detects corrupted lengths before memory is allocated for them.
        private void Expect(long count)
        {
            // At position 10 of 16, a count of 6 passes and 7 throws.
            if (count < 0 || count > BaseStream.Length - BaseStream.Position)
                throw new EndOfStreamException(
                    $"{count} bytes expected at {BaseStream.Position} of {BaseStream.Length}"
                );
        }

        /// <summary>
        /// T may be at most READ_BUFFER_SIZE bytes wide.
        /// </summary>
        private T Read<T>(Endian order)
            where T : struct, INumber<T>
        {
            order.Swap(Fill(Unsafe.SizeOf<T>()), out T value);
            return value;
        }

        /// <summary>
        /// Bytes after count are left over from earlier reads, and the next call overwrites the
        /// result.
        /// </summary>
        private byte[] Fill(int count)
        {
            BaseStream.ReadExactly(mReadBuffer, 0, count);
            return mReadBuffer;
        }
    }
}
