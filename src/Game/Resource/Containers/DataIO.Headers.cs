/*
 * Converts the headers of the binary format to and from structs. A resource starts with its entry
 * count, flags and four single bytes, the first of which tells the byte order of everything.
 * Entries and columns start with four words, which WriteWords writes and the Assign methods read
 * in the same order. WriteMeasured puts such a header before a body of unknown length, and needs a
 * seekable stream for that.
 */
namespace DEZidaz.Content.Util;

/// <summary>Headers of resources, entries and fields in the binary format.</summary>
public static partial class DataIO
{
    public const byte FLAG_KEYS_AS_STRINGS = 1;
    /// <summary>
    /// Tested in the reader's mAttributes: if set, a string follows each column, otherwise a
    /// number.
    /// </summary>
    public const byte FLAG_USERDATA_AS_STRING = 2;
    public const uint FLAG_TABLE_ARRAY_NONE = 0;
    /// <summary>
    /// A default element precedes the others and isn't included in mElementCount.
    /// </summary>
    public const uint FLAG_TABLE_ARRAY_DEFAULT = 1;

    private const int HeaderSize = 16;
    private const int DeepestNesting = 64;

    public static void EntryListHeaderWrite(EntryListHeader inHeader, ResourceWriteStream inStream)
    {
        inStream.Write(inHeader.mEntryCount);
        inStream.Write(inHeader.mRuntimeFlags);
        inStream.Write([inHeader.mEndianFlags, inHeader.mVersion, inHeader.mAttributes, 0]);
    }

    /// <summary>Reads the header of a resource. Returns the byte order of all data that follows.</summary>
    public static Endian EntryListHeaderAssign(BinaryResourceReader inReader, out EntryListHeader outHeader)
    {
        // These two stand before the byte that tells their order, so they are read in machine
        // order and swapped afterwards. On a little-endian machine, the big-endian bytes 00 00 00
        // 02 first give 33554432, then 2.
        var count = inReader.ReadUInt32();
        var flags = inReader.ReadUInt32();
        var order = inReader.ReadByte();
        var endian = Endian.Get(order) ?? throw new InvalidDataException($"no byte order {order}");
        endian.Swap(ref count);
        endian.Swap(ref flags);
        // Kept in the reader because TableResAssignValues needs the attributes but isn't given
        // this header.
        inReader.mVersion = inReader.ReadByte();
        inReader.mAttributes = inReader.ReadByte();
        // Skips the zero byte that the writer adds as the fourth one.
        inReader.ReadByte();
        outHeader = new EntryListHeader(count, flags, order, inReader.mVersion, inReader.mAttributes);
        return endian;
    }

    public static void DictResEntryWrite(DictResEntry inEntry, ResourceWriteStream inStream) =>
        WriteWords(inStream, inEntry.mKey, (uint)inEntry.mType, inEntry.mTypeFlags, inEntry.mLength);

    /// <summary>
    /// C# evaluates arguments from left to right, so their order here is the order in the stream.
    /// </summary>
    public static void DictResEntryAssign(ResourceReadStream inStream, out DictResEntry outEntry) =>
        outEntry = new DictResEntry(
            inStream.ReadUInt32(),
            (DataType)inStream.ReadUInt32(),
            inStream.ReadUInt32(),
            inStream.ReadUInt32()
        );

    public static void TableArrayResEntryWrite(TableArrayResEntry inEntry, ResourceWriteStream inStream) =>
        WriteWords(inStream, inEntry.mFlags, (uint)inEntry.mType, inEntry.mLength, inEntry.mElementCount);

    public static void TableArrayResEntryAssign(ResourceReadStream inStream, out TableArrayResEntry outEntry) =>
        outEntry = new TableArrayResEntry(
            inStream.ReadUInt32(),
            (DataType)inStream.ReadUInt32(),
            inStream.ReadUInt32(),
            inStream.ReadUInt32()
        );

    internal static DataType TypeOf(object? value) =>
        value is null ? DataType.NONE : TypeConvert.GetType(value.GetType());

    /// <summary>
    /// Number of bytes up to the next multiple of four: 5 gives 3, and 8 gives 0.
    /// </summary>
    private static int Padding(int length) => -length & 3;

    private static void WriteWords(ResourceWriteStream stream, params ReadOnlySpan<uint> words)
    {
        foreach (var word in words)
            stream.Write(word);
    }

    // The length is only known after the body, so the header is written again at the end.
    private static void WriteMeasured(ResourceWriteStream stream, Action<uint> writeHeader, Action writeBody)
    {
        var writer = stream.mResWriter;
        var start = writer.BaseStream.Position;
        // Reserves the header's space; it must take exactly HeaderSize bytes.
        writeHeader(0);
        writeBody();
        var end = writer.BaseStream.Position;
        writer.BaseStream.Position = start;
        // The length excludes the header: from 100 to 140 it is 40 - 16 = 24.
        writeHeader((uint)(end - start - HeaderSize));
        // Without this, the next write would overwrite the body.
        writer.BaseStream.Position = end;
    }

    /// <summary>Header of a resource.</summary>
    public readonly record struct EntryListHeader(
        uint mEntryCount,
        uint mRuntimeFlags,
        byte mEndianFlags,
        byte mVersion,
        byte mAttributes
    );

    /// <summary>Header of a dictionary's entry.</summary>
    public readonly record struct DictResEntry(uint mKey, DataType mType, uint mTypeFlags, uint mLength);

    /// <summary>Header of a table's column.</summary>
    public record struct TableArrayResEntry(uint mFlags, DataType mType, uint mLength, uint mElementCount);
}
