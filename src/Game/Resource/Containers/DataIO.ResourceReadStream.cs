/*
 * Decodes numbers, texts and nested containers from a binary resource, in the byte order given to
 * the constructor. Read picks the method for a type, while tables, dictionaries and Data objects
 * go through ReadNested, which reads a count and hands the stream to an assign method that fills
 * the target. Plain numbers carry no type marker, so calls must follow the order in which the
 * values were written.
 */
namespace DEZidaz.Content.Util;

public static partial class DataIO
{
    /// <summary>Reads values in the resource's byte order.</summary>
    public class ResourceReadStream(BinaryResourceReader inReader, Endian inEndian)
    {
        public const int STRING_BUFFER_SIZE = 256;

        private readonly byte[] mStringBuffer = new byte[STRING_BUFFER_SIZE];
        private int mDepth;

        public BinaryResourceReader mResReader { get; } = inReader;

        public byte[] ReadBytes(uint inCount) => mResReader.ReadBytes(inCount <= int.MaxValue ? (int)inCount : -1);

        public int ReadInt32() => mResReader.ReadInt32(inEndian);

        public uint ReadUInt32() => mResReader.ReadUInt32(inEndian);

        public float ReadSingle() => mResReader.ReadSingle(inEndian);

        public Vector3 ReadVector3() => new(ReadSingle(), ReadSingle(), ReadSingle());

        /// <summary>Reads the text of a dictionary's entry, whose header contains the length and encoding.</summary>
        public string ReadDictString(uint inLength, uint inEncoding)
        {
            var count = ReadUInt32();
            var bytes = ReadTextBytes(count);
            // The length covers the 4-byte count, the text and its padding, so the rest is
            // padding: with length 12 and count 6, 2 bytes are skipped. The long constant makes
            // the difference negative if the count is too large, where uint would wrap around.
            mResReader.Advance(inLength - 4L - count);
            return Decode(bytes, inEncoding);
        }

        /// <summary>Returns null if null was written.</summary>
        public string? ReadString()
        {
            ReadUInt32();
            var count = ReadUInt32();
            var encoding = ReadUInt32();
            // The encoding marks null, not the count: an empty text also has count 0, but comes
            // back as an empty string.
            if (encoding == StringEncoding.INVALID)
            {
                if (count != 0)
                    Log.Error("ERROR: Null string entry is not empty!!");
                return null;
            }
            var bytes = ReadTextBytes(count);
            mResReader.Advance(Padding(bytes.Length));
            return Decode(bytes, encoding);
        }

        public Table ReadTable() => ReadNested(new Table(), TableResAssignValues);

        public Dict ReadDict() => ReadNested(new Dict(), DictResAssignValues);

        public Data ReadData() => ReadNested(new Data(), DataResAssignValues);

        public object? Read(Type inType)
        {
            switch (TypeConvert.GetType(inType))
            {
                case DataType.SLONG:
                    return ReadInt32();
                case DataType.ULONG:
                    return ReadUInt32();
                case DataType.FLOAT:
                    return ReadSingle();
                case DataType.VECTOR3D:
                    return ReadVector3();
                case DataType.STRING:
                    return ReadString();
                case DataType.UTTABLE:
                    return ReadTable();
                case DataType.UTDICT:
                    return ReadDict();
                case DataType.UTDATA:
                    return ReadData();
                default:
                    Log.Error($"ERROR: DataIO::ResourceReadStream --> unsupported data type: {inType.Name}");
                    return null;
            }
        }

        /// <summary>
        /// A null from Read, as for an unsupported type, becomes the default, such as 0 for an int.
        /// </summary>
        public T? Read<T>() => Read(typeof(T)) is T value ? value : default;

        // The depth is limited, because corrupted data could be nested without end.
        private T ReadNested<T>(T target, Action<ResourceReadStream, uint, T> assign)
        {
            // All kinds of containers raise the same counter, so mixed nesting adds up.
            if (++mDepth > DeepestNesting)
                throw new InvalidDataException("nested too deep");
            assign(this, ReadUInt32(), target);
            mDepth--;
            return target;
        }

        /// <summary>Reads the bytes of a text. They are only valid until the next text is read.</summary>
        private ReadOnlySpan<byte> ReadTextBytes(uint count)
        {
            // Up to 255 bytes go into the shared buffer, longer texts into an array of their own.
            // ReadExactly throws if the stream ends early, so remains of an earlier text are never
            // returned.
            if (count >= STRING_BUFFER_SIZE)
                return ReadBytes(count);
            var bytes = mStringBuffer.AsSpan(0, (int)count);
            mResReader.BaseStream.ReadExactly(bytes);
            return bytes;
        }

        private string Decode(ReadOnlySpan<byte> bytes, uint encoding) =>
            StringEncoding.GetTextEncoding(encoding, inEndian)?.GetString(bytes)
            ?? throw new InvalidDataException($"no encoding {encoding}");
    }
}
