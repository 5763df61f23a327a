/*
 * Turns binary resources into dictionaries, trees, tables and collections of tables. The public
 * methods that take bytes or a path hand a way to open the reader and a way to fill the target to
 * Read, which handles the header and turns expected exceptions into a Status. ReadEntry decodes
 * one dictionary entry according to its type, and nested structures are read through the stream.
 * Reading is sequential, so the order of the calls is the order of the format. Targets are filled
 * as reading proceeds and keep what arrived before an error.
 */
namespace DEZidaz.Content.Util;

using System.Text;

/// <summary>Deserialisation of binary resources.</summary>
public static partial class DataIO
{
    private const string XmlStart = "<?xml version=\"1.0\"?>";

    /// <summary>
    /// Entries are added to those that inDict already has; an equal key is overwritten.
    /// </summary>
    public static Status DictResAssign(byte[] inBytes, Dict inDict) =>
        Read("Dict", () => new(inBytes), (stream, count) => DictResAssignValues(stream, count, inDict));

    public static Status DataResAssign(byte[] inBytes, Data inData) =>
        Read("Data", () => new(inBytes), (stream, count) => DataResAssignValues(stream, count, inData));

    public static Status TableResAssign(byte[] inBytes, Table inTable) =>
        Read("Table", () => new(inBytes), (stream, count) => TableResAssignValues(stream, count, inTable));

    public static Status TableCollectionResAssign(byte[] inBytes, Dictionary<string, Table> inTables)
    {
        // Shorter input is compared as far as it goes, so "<?xml" alone is refused as XML, and so
        // is empty input.
        var start = Encoding.UTF8.GetString(inBytes, 0, Math.Min(inBytes.Length, XmlStart.Length));
        if (XmlStart.Contains(start, StringComparison.Ordinal))
        {
            Log.Error("ERROR: Binary UtTableCollection parse failed! Non-binary XML data format!");
            return Status.ERROR_PARAMS;
        }
        return Read("UtTableCollection", () => new(inBytes), (stream, count) => ReadTables(stream, count, inTables));
    }

    /// <summary>
    /// The file is opened by the delegate inside the try block of Read, so a missing file becomes a
    /// Status as well.
    /// </summary>
    public static Status DictFileRead(string inPath, Dict inDict) =>
        Read("Dict", () => Open(inPath), (stream, count) => DictResAssignValues(stream, count, inDict));

    public static Status DataFileRead(string inPath, Data inData) =>
        Read("Data", () => Open(inPath), (stream, count) => DataResAssignValues(stream, count, inData));

    public static Status TableFileRead(string inPath, Table inTable) =>
        Read("Table", () => Open(inPath), (stream, count) => TableResAssignValues(stream, count, inTable));

    public static Status TableCollectionFileRead(string inPath, Dictionary<string, Table> inTables) =>
        Read("Table", () => Open(inPath), (stream, count) => ReadTables(stream, count, inTables));

    public static void DictResAssignValues(ResourceReadStream inStream, uint inCount, Dict inDict)
    {
        // Null stands for an unsupported type and isn't stored.
        for (var i = 0u; i < inCount; i++)
            if (ReadEntry(inStream, out var entry) is { } value)
                inDict[entry.mKey] = value;
    }

    /// <summary>Reads the entries of a tree. Dictionaries become containers that refer to their parent.</summary>
    public static void DataResAssignValues(ResourceReadStream inStream, uint inCount, Data inData)
    {
        for (var i = 0u; i < inCount; i++)
        {
            // A parent reference within the resource itself would create a cycle.
            if (ReadEntry(inStream, out var entry, IsContainer) is not { } value || entry.mKey == Container.PARENT_KEY)
                continue;
            inData[entry.mKey] = value;
            if (value is Data child)
                child[Container.PARENT_KEY] = inData;
        }
        // Has to come last, because the table, schema and strings may arrive in any order.
        inData.Resolve();
    }

    /// <summary>Reads the fields of a table. After an error, it contains those before the faulty one, with all their records.</summary>
    public static void TableResAssignValues(ResourceReadStream inStream, uint inCount, Table inTable)
    {
        inTable.Clear();
        // A resource without columns thus gives a table with no records.
        inTable.pRecordCount = 0;
        for (var i = 0u; i < inCount; i++)
        {
            TableArrayResEntryAssign(inStream, out var header);
            if (FieldKind.Find(header.mType) is not { } kind)
                throw new InvalidDataException($"Unknown resource type: {header.mType}");
            var field = kind.Read(inStream, header);
            // The flag belongs to the whole resource, so its columns are labelled either by
            // strings or by numbers.
            object? name =
                (inStream.mResReader.mAttributes & FLAG_USERDATA_AS_STRING) != 0
                    ? inStream.ReadString()
                    : inStream.ReadUInt32();
            // The first column sets the record count for the rest. If it has 10 elements and the
            // next has 9, the exception comes before the second is added, so the table stays
            // consistent.
            if (i == 0)
                inTable.pRecordCount = field.SizeOf();
            if (field.SizeOf() != inTable.pRecordCount)
                throw new InvalidDataException("Record count mismatch in Table resource!!");
            // The two lists run in parallel: entry i of pDataList labels column i, so both must
            // grow together.
            inTable.pFieldList.Add(field);
            inTable.pDataList.Add(name);
        }
    }

    public static void TableArrayResAssignElements<T>(
        ResourceReadStream inStream,
        TableArrayResEntry inHeader,
        Table.TypedArray<T> inArray
    )
    {
        // The default comes first and isn't counted: with a count of 3, four elements are read.
        if ((inHeader.mFlags & FLAG_TABLE_ARRAY_DEFAULT) != 0)
            inArray.pDefault = inStream.Read<T>();
        for (var i = 0u; i < inHeader.mElementCount; i++)
            inArray.Add(inStream.Read<T>());
    }

    public static void TableNArrayResAssignElements<T>(
        ResourceReadStream inStream,
        TableArrayResEntry inHeader,
        Table.TypedArray<Table.TypedArray<T>> inArray
    )
    {
        if ((inHeader.mFlags & FLAG_TABLE_ARRAY_DEFAULT) != 0)
            inArray.pDefault = ReadInner();
        // The count is that of the inner arrays. Each of them has its own header, and so its own
        // length and possibly its own default.
        for (var i = 0u; i < inHeader.mElementCount; i++)
            inArray.Add(ReadInner());

        Table.TypedArray<T> ReadInner()
        {
            var inner = new Table.TypedArray<T>();
            TableArrayResEntryAssign(inStream, out var header);
            TableArrayResAssignElements(inStream, header, inner);
            return inner;
        }
    }

    /// <summary>
    /// These two are plain maps that Resolve reads. As containers they would get a PARENT_KEY entry
    /// among their own keys.
    /// </summary>
    private static bool IsContainer(uint key) => key != Data.SCHEMA_KEY && key != Data.STRINGS_KEY;

    /// <summary>
    /// The whole file is loaded first, which gives the reader a stream with a known length for its
    /// checks.
    /// </summary>
    private static BinaryResourceReader Open(string path) => new(Files.ReadBytes(path));

    private static Status Read(string kind, Func<BinaryResourceReader> open, Action<ResourceReadStream, uint> assign)
    {
        // A truncated resource raises EndOfStreamException, which is an IOException and so ends as
        // ERROR_UNKNOWN. Exceptions that the filter doesn't list reach the caller.
        try
        {
            using var reader = open();
            var endian = EntryListHeaderAssign(reader, out var header);
            assign(new ResourceReadStream(reader, endian), header.mEntryCount);
            return Status.NO_ERROR;
        }
        catch (Exception e)
            when (e is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"ERROR: Binary {kind} parse failed!, exception: {e.Message}");
            return Status.ERROR_UNKNOWN;
        }
    }

    private static void ReadTables(ResourceReadStream stream, uint count, Dictionary<string, Table> tables)
    {
        // The index expression is evaluated before the assigned value, so the name is read ahead
        // of its table, as stored. A repeated name replaces the earlier table.
        for (var i = 0u; i < count; i++)
            tables[stream.ReadString() ?? throw new InvalidDataException("a table without a name")] =
                stream.ReadTable();
    }

    /// <summary>Returns the value of an entry, or null if its type isn't supported.</summary>
    private static object? ReadEntry(
        ResourceReadStream stream,
        out DictResEntry entry,
        Func<uint, bool>? isContainer = null
    )
    {
        DictResEntryAssign(stream, out entry);
        switch (entry.mType)
        {
            case DataType.ULONG or DataType.SLONG or DataType.FLOAT:
                // A wrong length is logged, but the value is still read according to its type.
                if (entry.mLength != 4)
                    Log.Error($"ERROR: Incorrect {entry.mType} resource length: {entry.mLength}");
                return stream.Read(TypeConvert.GetType(entry.mType)!);
            case DataType.STRING:
                return stream.ReadDictString(entry.mLength, entry.mTypeFlags);
            case DataType.VECTOR3D:
                // The 16 bytes are a count word of 4 and three components of 4 each.
                if (entry.mLength != 16)
                    Log.Error($"ERROR: Incorrect VECTOR3D resource length: {entry.mLength}");
                // The count has to be read in any case, to reach the components behind it. Three
                // are read whatever it says.
                if (stream.ReadUInt32() is not 3 and var count)
                    Log.Error($"ERROR: Incorrect VECTOR3D resource element count: {count}");
                return stream.ReadVector3();
            case DataType.UTDICT:
                // Without the delegate, as when filling a plain Dict, a nested dictionary stays a
                // dictionary.
                return isContainer?.Invoke(entry.mKey) == true ? stream.ReadData() : stream.ReadDict();
            case DataType.UTTABLE:
                return stream.ReadTable();
            case DataType.UTDATA:
                return stream.ReadData();
            case DataType.VOIDPTR:
                return stream.ReadBytes(entry.mLength);
            default:
                Log.Error($"ERROR: Unknown resource type: {entry.mType}");
                // The callers take null as a sign to store nothing for this key.
                return null;
        }
    }
}
