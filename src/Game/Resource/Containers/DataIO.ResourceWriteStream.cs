/*
 * Encodes numbers, texts and nested containers for a binary resource, in the byte order given to
 * the constructor. The generic Write picks an overload by the static type, and tables and
 * dictionaries go through WriteNested, which writes their count and then calls back into the fill
 * methods of DataIO, which use this same stream. The count comes first, so it must match exactly
 * what the fill method writes.
 */
namespace DEZidaz.Content.Util;

public static partial class DataIO
{
    /// <summary>Writes values in the resource's byte order.</summary>
    public class ResourceWriteStream(BinaryResourceWriter inWriter, Endian inEndian)
    {
        private int mDepth;

        public BinaryResourceWriter mResWriter { get; } = inWriter;

        public void Write(byte[] inBytes) => mResWriter.Write(inBytes);

        public void Write(byte inValue) => mResWriter.Write(inValue);

        public void Write(int inValue)
        {
            inEndian.Swap(ref inValue);
            mResWriter.Write(inValue);
        }

        public void Write(uint inValue)
        {
            inEndian.Swap(ref inValue);
            mResWriter.Write(inValue);
        }

        /// <summary>
        /// The uint overload applies the byte order to the raw bits: 1.0f is passed on as
        /// 0x3F800000.
        /// </summary>
        public void Write(float inValue) => Write(BitConverter.SingleToUInt32Bits(inValue));

        public void Write(Vector3 inValue)
        {
            Write(inValue.X);
            Write(inValue.Y);
            Write(inValue.Z);
        }

        /// <summary>Writes a text. Null is read back as null.</summary>
        public void Write(string? inText)
        {
            if (inText == null)
                Log.Info("NOTE: NULL STRING WRITTEN AS EMPTY WITH INVALID ENCODING.");
            var bytes = Encode(inText);
            // The 8 stands for the two fields that follow, length and encoding. "abc" takes 6
            // bytes in UTF-16, so this field is 14 plus the padding.
            Write((uint)(8 + bytes.Length + Padding(bytes.Length)));
            Write((uint)bytes.Length);
            Write(inText == null ? StringEncoding.INVALID : StringEncoding.UTF16);
            WritePadded(bytes);
        }

        public void Write(Table? inTable)
        {
            // Null is written as an empty table and therefore isn't read back as null.
            var table = inTable ?? new Table();
            WriteNested(TableGetResFieldCount(table), () => TableResFill(table, this));
        }

        public void Write(Dict? inDict)
        {
            var dict = inDict ?? [];
            WriteNested(DictGetResEntryCount(dict), () => DictResFill(dict, this));
        }

        public void Write<T>(T? inValue)
        {
            switch (TypeConvert.GetType(typeof(T)))
            {
                case DataType.SLONG:
                    // The detour over object is needed because C# has no direct cast from T to
                    // int. The cast also selects the int overload; passing the value as T would
                    // call this method again.
                    Write((int)(object)inValue!);
                    break;
                case DataType.ULONG:
                    Write((uint)(object)inValue!);
                    break;
                case DataType.FLOAT:
                    Write((float)(object)inValue!);
                    break;
                case DataType.VECTOR3D:
                    Write((Vector3)(object)inValue!);
                    break;
                case DataType.STRING:
                    Write((string?)(object?)inValue);
                    break;
                case DataType.UTTABLE:
                    Write((Table?)(object?)inValue);
                    break;
                case DataType.UTDICT or DataType.UTDATA:
                    Write((Dict?)(object?)inValue);
                    break;
                case DataType.VOIDPTR:
                    // No length is added to raw bytes, so it must be known from elsewhere. Null
                    // writes nothing.
                    Write((byte[]?)(object?)inValue ?? []);
                    break;
                default:
                    Log.Error($"ERROR: DataIO::ResourceWriteStream --> unsupported data type: {typeof(T).Name}");
                    break;
            }
        }

        internal byte[] Encode(string? text) =>
            StringEncoding.GetTextEncoding(StringEncoding.UTF16, inEndian)!.GetBytes(text ?? "");

        internal void WritePadded(byte[] bytes)
        {
            Write(bytes);
            Write(new byte[Padding(bytes.Length)]);
        }

        // The depth is limited: a tree that contains itself never ends, and a deeper one couldn't be read.
        private void WriteNested(uint count, Action fill)
        {
            // The root's own entries are written outside this method, so the first container
            // inside them has depth 1. Create catches the exception and drops the stream, so the
            // counter needn't be restored.
            if (++mDepth > DeepestNesting)
                throw new InvalidDataException("nested too deep");
            Write(count);
            fill();
            mDepth--;
        }
    }
}
