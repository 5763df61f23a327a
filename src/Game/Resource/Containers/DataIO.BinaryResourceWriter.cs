/*
 * Writes numbers in the machine's own byte order, as BitConverter.GetBytes lays them out, whereas
 * the base class fixes them to little-endian. The byte arrays go out without a length prefix.
 */
namespace DEZidaz.Content.Util;

public static partial class DataIO
{
    /// <summary>Binary writer for the machine's own byte order.</summary>
    public class BinaryResourceWriter(Stream inStream) : BinaryWriter(inStream)
    {
        public byte mVersion { get; set; }
        public byte mAttributes { get; set; }

        public override void Write(short value) => Write(BitConverter.GetBytes(value));

        public override void Write(ushort value) => Write(BitConverter.GetBytes(value));

        public override void Write(int value) => Write(BitConverter.GetBytes(value));

        public override void Write(uint value) => Write(BitConverter.GetBytes(value));

        public override void Write(float value) => Write(BitConverter.GetBytes(value));
    }
}
