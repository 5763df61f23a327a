/*
 * Collects the tables of a workbook while the base parser walks through it. LoadString or LoadFile
 * drives the callbacks: OnTableBegin makes a table with columns from the schema, OnRecordBegin
 * adds a record, and OnFieldValue converts a cell's text and stores it in that record. The
 * callbacks share mTableList, whose last entry is the table being read. Afterwards the tables can
 * be looked up by name or enumerated.
 */
namespace DEZidaz.Content.Util;

using System.Collections;
using System.Globalization;

/// <summary>Workbook parser that stores all tables by their names.</summary>
public class TableXMLReader : TableXML, IEnumerable<KeyValuePair<string, Table>>
{
    /// <summary>
    /// Keeps workbook order and duplicate names. Another load on the same reader adds its tables
    /// after the existing ones.
    /// </summary>
    private readonly List<KeyValuePair<string, Util.Table>> mTableList = [];

    /// <summary>Returns the first table with this name, or null.</summary>
    public Util.Table? this[string tableName] => mTableList.Find(entry => entry.Key == tableName).Value;

    public IEnumerator<KeyValuePair<string, Util.Table>> GetEnumerator() => mTableList.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() =>
        $"XML contains {{{string.Concat(mTableList.Select(entry => $"[{entry.Key}],"))}}}";

    /// <summary>Parses a vector such as "[1, 2, 3]". Missing components are 0.</summary>
    public static Vector3 ParseVector3(string inValue)
    {
        // "[1, 2.5]" gives (1, 2.5, 0), and components after the third are ignored. An empty
        // component throws FormatException, because only components missing at the end stay 0.
        var parts = ParseVector(inValue);
        var vector = Vector3.Zero;
        for (var i = 0; i < Math.Min(parts.Count, 3); i++)
            vector[i] = Float(parts[i]);
        return vector;
    }

    protected override int OnTableBegin(string id, List<Field> schema)
    {
        var table = new Util.Table();
        foreach (var field in schema)
        {
            // A negative index means that the type has no column. The field is then only logged,
            // and the table is still read, since the result is 0 regardless.
            var index = AddColumn(table, field.type);
            if (index >= 0)
                table.SetFieldUserData(index, field.name);
            else
                Log.Info($"ERROR: Field {field.name} type ={field.type} to table {id}!");
        }
        mTableList.Add(new(id, table));
        return 0;
    }

    protected override int OnRecordBegin()
    {
        if (mTableList.Count == 0)
            return -1;
        // The parser calls this just before the values of a row, so the new last record is the one
        // that OnFieldValue fills.
        mTableList[^1].Value.AddRecord();
        return 0;
    }

    protected override int OnFieldValue(Field field, string value)
    {
        if (mTableList.Count == 0)
            return -1;
        var table = mTableList[^1].Value;
        // Looked up by name, because a field whose column couldn't be added makes column indexes
        // differ from positions in the schema.
        var index = table.GetFieldIndex(field.name);
        var record = table.GetRecordCount() - 1;
        if (index < 0 || record < 0)
            return -1;
        // The parser calls this once for each cell. A scalar is set directly, while an array that
        // spans several columns grows by one element per call: cells "one" and "two" become
        // elements 0 and 1.
        _ = field.type switch
        {
            DataType.ULONG => table.SetValue(index, record, Unsigned(value)),
            DataType.SLONG => table.SetValue(index, record, Whole(value)),
            DataType.FLOAT => table.SetValue(index, record, Float(value)),
            DataType.VECTOR3D => table.SetValue(index, record, ParseVector3(value)),
            DataType.STRING or DataType.IDSTRING or DataType.KEYSTRING => table.SetValue(index, record, value),
            DataType.ULONG_ARRAY => Append(table, index, record, Unsigned(value)),
            DataType.SLONG_ARRAY => Append(table, index, record, Whole(value)),
            DataType.FLOAT_ARRAY => Append(table, index, record, Float(value)),
            DataType.VECTOR3D_ARRAY => Append(table, index, record, ParseVector3(value)),
            _ => Append(table, index, record, value),
        };
        return 0;
    }

    /// <summary>
    /// Writing at the index that equals the current size extends the array by one element.
    /// </summary>
    private static Status Append<T>(Util.Table table, int field, int record, T value) =>
        table.SetArrayElementValue(field, record, table.GetArraySize(field, record), value);

    /// <summary>
    /// The types here must stay in step with the values that OnFieldValue writes. All three string
    /// types share string columns.
    /// </summary>
    private static int AddColumn(Util.Table table, DataType type) =>
        type switch
        {
            DataType.ULONG => table.AddField<uint>(),
            DataType.SLONG => table.AddField<int>(),
            DataType.FLOAT => table.AddField<float>(),
            DataType.VECTOR3D => table.AddField<Vector3>(),
            DataType.STRING or DataType.IDSTRING or DataType.KEYSTRING => table.AddField<string>(),
            DataType.ULONG_ARRAY => table.AddArrayField<uint>(),
            DataType.SLONG_ARRAY => table.AddArrayField<int>(),
            DataType.FLOAT_ARRAY => table.AddArrayField<float>(),
            DataType.VECTOR3D_ARRAY => table.AddArrayField<Vector3>(),
            DataType.STRING_ARRAY or DataType.IDSTRING_ARRAY or DataType.KEYSTRING_ARRAY =>
                table.AddArrayField<string>(),
            _ => -1,
        };

    // Culture-invariant, so that numbers are the same on every device.
    private static float Float(string text) => float.Parse(text, NumberStyles.Number, CultureInfo.InvariantCulture);

    /// <summary>
    /// NumberStyles.Number accepts "1,000" and "2.0", but "2.5" throws OverflowException and other
    /// text throws FormatException.
    /// </summary>
    private static int Whole(string text) => int.Parse(text, NumberStyles.Number, CultureInfo.InvariantCulture);

    private static uint Unsigned(string text) => uint.Parse(text, NumberStyles.Number, CultureInfo.InvariantCulture);
}
