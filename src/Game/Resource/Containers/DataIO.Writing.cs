/*
 * Turns dictionaries, tables and lists of named tables into complete binary resources in memory.
 * Create writes the list header with the number of entries, then runs a fill callback on the same
 * stream; containers inside containers lead back to the fill methods through ResourceWriteStream.
 * Counts are written before the content, so each count method must apply the same rules as its
 * fill method. The attributes set in Create stay on the writer and decide how column names are
 * stored at every level.
 */
namespace DEZidaz.Content.Util;

/// <summary>Serialization of binary resources.</summary>
public static partial class DataIO
{
    /// <summary>Serializes a dictionary. Like the methods below, returns an empty array if it is nested too deeply to be read.</summary>
    public static byte[] DictResCreate(Dict inDict, Endian inEndian) =>
        Create(DictGetResEntryCount(inDict), 0, inEndian, stream => DictResFill(inDict, stream));

    public static byte[] TableResCreate(Table inTable, Endian inEndian) =>
        Create(TableGetResFieldCount(inTable), FLAG_USERDATA_AS_STRING, inEndian, stream =>
            TableResFill(inTable, stream)
        );

    public static byte[] TableCollectionResCreate(List<KeyValuePair<string?, Table?>> inTables, Endian inEndian)
    {
        // The list is filtered once, so that the count in the header and the tables written below
        // agree.
        var whole = inTables.Where(pair => pair is { Key: not null, Value: not null }).ToList();
        foreach (var (name, _) in inTables.Where(pair => pair.Key == null || pair.Value == null))
            Log.Error($"ERROR: TableCollectionResCreate --> {(name == null ? "Name" : "Table")} entry is null!");
        return Create((uint)whole.Count, FLAG_USERDATA_AS_STRING, inEndian, stream =>
        {
            foreach (var (name, table) in whole)
            {
                stream.Write(name);
                stream.Write(table);
            }
        });
    }

    /// <summary>
    /// Uses the same two filters as DictResFill. If key 5 was added twice, only the newer entry can
    /// count; if that one has an unsupported type, key 5 is left out entirely and the older value
    /// doesn't take its place.
    /// </summary>
    public static uint DictGetResEntryCount(Dict inDict) => (uint)Visible(inDict).Count(IsKept);

    /// <summary>Number of fields to write. Ends at the first unsupported type, since names are assigned by the order of fields.</summary>
    public static uint TableGetResFieldCount(Table inTable) =>
        (uint)inTable.pFieldList.TakeWhile(field => FieldKind.Find(field.ElementType()) != null).Count();

    public static void DictResFill(Dict inDict, ResourceWriteStream inStream)
    {
        foreach (var entry in Visible(inDict))
        {
            // Entries under the parent key are skipped without a message, since links to a parent
            // are expected in container trees.
            if (IsKept(entry))
                WriteEntry(entry.Key, KindOf(entry.Value), entry.Value!, inStream);
            else if (entry.Key != Container.PARENT_KEY)
                Log.Info($"WARNING: DictResFill, skipping unsupported type {TypeOf(entry.Value)}");
        }
    }

    public static void TableResFill(Table inTable, ResourceWriteStream inStream)
    {
        // With columns of type int, float, an unsupported one and string, the count is 2: the
        // string column is dropped too.
        var count = (int)TableGetResFieldCount(inTable);
        if (count < inTable.pFieldList.Count)
            Log.Info(
                $"WARNING: TableResFill, skipping all fields from unsupported type {inTable.pFieldList[count].ElementType()} on"
            );
        for (var i = 0; i < count; i++)
        {
            TableArrayResFill(inTable.pFieldList[i], inStream);
            var name = inTable.pDataList[i];
            // The name follows its column, as text or as a number. The uint 42 becomes "42" in the
            // first case and stays 42 in the second, where a string is converted by Key.Get. Names
            // of other types become an empty text or 0.
            if ((inStream.mResWriter.mAttributes & FLAG_USERDATA_AS_STRING) != 0)
                inStream.Write(name is uint or int or string ? FormattableString.Invariant($"{name}") : "");
            else
                inStream.Write(
                    name switch
                    {
                        uint code => code,
                        int code => (uint)code,
                        string text => Key.Get(text),
                        _ => 0,
                    }
                );
        }
    }

    public static void TableArrayResFill(Table.IArrayUntyped inArray, ResourceWriteStream inStream)
    {
        // The default flag starts out set and is cleared by the fill method if there is no
        // default. Both lambdas below capture this variable, so a header written after the
        // elements has the final flags.
        var header = new TableArrayResEntry(FLAG_TABLE_ARRAY_DEFAULT, inArray.ElementType(), 0, (uint)inArray.SizeOf());
        WriteMeasured(
            inStream,
            length => TableArrayResEntryWrite(header with { mLength = length }, inStream),
            () =>
            {
                // An even type code and the odd one after it share a serializer: 2 and 3 both give
                // index 0, while 0 and 1 give -1 and thus null.
                if (FieldKind.Find(header.mType) is { } kind)
                    kind.Fill(inArray, ref header, inStream);
                else
                    Log.Info($"ERROR: TableArrayResFill - Unknown type {header.mType}");
            }
        );
    }

    public static void TableArrayResFillElements<T>(
        Table.TypedArray<T> inArray,
        ref TableArrayResEntry ioHeader,
        ResourceWriteStream inStream
    )
    {
        // The default comes before the elements, so the flag is what tells it apart from the first
        // element. A column with default 0 and the elements 7 and 8 is written as 0, 7, 8.
        if (inArray.pDefault is null)
            ioHeader.mFlags &= ~FLAG_TABLE_ARRAY_DEFAULT;
        else
            inStream.Write<T>(inArray.pDefault);
        foreach (var element in inArray)
            inStream.Write<T>(element);
    }

    public static void TableNArrayResFillElements<T>(
        Table.TypedArray<Table.TypedArray<T>> inArray,
        ref TableArrayResEntry ioHeader,
        ResourceWriteStream inStream
    )
    {
        if (inArray.pDefault is null)
            ioHeader.mFlags &= ~FLAG_TABLE_ARRAY_DEFAULT;
        else
            TableArrayResFill(inArray.pDefault, inStream);
        // Each cell is a complete array with its own header. A null cell is written as an empty
        // one, which keeps later cells in their rows.
        foreach (var element in inArray)
            TableArrayResFill(element ?? [], inStream);
    }

    private static byte[] Create(uint count, byte attributes, Endian endian, Action<ResourceWriteStream> fill)
    {
        using var buffer = new MemoryStream();
        using var writer = new BinaryResourceWriter(buffer) { mAttributes = attributes };
        var stream = new ResourceWriteStream(writer, endian);
        EntryListHeaderWrite(
            new EntryListHeader(count, 0, endian.pSwap ? endian.pEndian : Endian.pNative, 0, attributes),
            stream
        );
        try
        {
            fill(stream);
        }
        catch (InvalidDataException e)
        {
            Log.Error($"ERROR: Binary resource not written: {e.Message}");
            // The buffer holds a partial resource at this point, so it is discarded. Exceptions of
            // other types reach the caller.
            return [];
        }
        return buffer.ToArray();
    }

    // Leaves out hidden entries: when read back, they would replace those that hide them.
    private static IEnumerable<Dict.Entry> Visible(Dict dict) =>
        dict.Where(entry => dict.FindEntry(entry.Key) == entry);

    // Leaves out references to a parent and values of unsupported types.
    private static bool IsKept(Dict.Entry entry) =>
        KindOf(entry.Value) is var type
        && type != DataType.NONE
        && ((int)type & 1) == 0
        && !(type == DataType.UTDATA && entry.Key == Container.PARENT_KEY);

    // Containers of any class are read back as a Data object.
    private static DataType KindOf(object? value) => value is Container ? DataType.UTDATA : TypeOf(value);

    private static void WriteEntry(uint key, DataType type, object value, ResourceWriteStream stream)
    {
        switch (value)
        {
            case Dict or Table:
                // The size of a container is known only once its content is written, so the header
                // takes it as a parameter.
                WriteMeasured(
                    stream,
                    length => DictResEntryWrite(new DictResEntry(key, type, 0, length), stream),
                    () =>
                    {
                        if (value is Table table)
                            stream.Write(table);
                        else
                            stream.Write((Dict)value);
                    }
                );
                break;
            case string text:
                // The text is encoded first because the entry's header needs its size. That header
                // also holds the encoding, so only the 4-byte count precedes the text, as
                // ReadDictString expects.
                var bytes = stream.Encode(text);
                DictResEntryWrite(
                    new DictResEntry(key, type, StringEncoding.UTF16, (uint)(4 + bytes.Length + Padding(bytes.Length))),
                    stream
                );
                stream.Write((uint)bytes.Length);
                stream.WritePadded(bytes);
                break;
            case Vector3 vector:
                // The 16 bytes are the component count 3 and three floats of 4 bytes each.
                DictResEntryWrite(new DictResEntry(key, type, 0, 16), stream);
                stream.Write(3u);
                stream.Write(vector);
                break;
            case byte[] run:
                DictResEntryWrite(new DictResEntry(key, type, 0, (uint)run.Length), stream);
                stream.Write(run);
                break;
            default:
                DictResEntryWrite(new DictResEntry(key, type, 0, 4), stream);
                if (value is float number)
                    stream.Write(number);
                else
                    stream.Write(value is int whole ? (uint)whole : (uint)value);
                break;
        }
    }
}
