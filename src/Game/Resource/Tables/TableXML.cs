namespace DEZidaz.Content.Util;

using System.Xml;

/// <summary>
/// Parser for workbooks in an XML spreadsheet format, which reads them row by row and calls a method for each thing it finds. Keywords are
/// in column 1: "Schema ID", "Field ID" and "Field Type" define the fields of a record, "Table ID" names a table, and its rows are between
/// "Records" and "EndRecords".
/// </summary>
public partial class TableXML
{
    public const string commentMark = "//";
    public const string propTag = "//-Prop";

    private static readonly Dictionary<string, ParseMode> modeMap = new()
    {
        ["Schema ID"] = ParseMode.SCHEMA_ID,
        ["Field ID"] = ParseMode.FIELD_ID,
        ["Field Type"] = ParseMode.FIELD_TYPE,
        ["Table ID"] = ParseMode.TABLE_ID,
        [propTag] = ParseMode.TABLE_PROP,
        ["Records"] = ParseMode.RECORDS,
        ["EndRecords"] = ParseMode.NONE,
    };

    private static readonly Dictionary<string, DataType> typeMap = new()
    {
        ["int"] = DataType.SLONG,
        ["uint"] = DataType.ULONG,
        ["float"] = DataType.FLOAT,
        ["vector"] = DataType.VECTOR3D,
        ["string"] = DataType.STRING,
        ["idstring"] = DataType.IDSTRING,
        ["key"] = DataType.KEYSTRING,
    };

    private readonly List<Field> schema = [];
    private ParseMode mode;
    private bool tableValid;

    /// <summary>Meaning of the row that is being parsed.</summary>
    public enum ParseMode
    {
        NONE,
        SCHEMA_ID,
        FIELD_ID,
        FIELD_TYPE,
        TABLE_ID,
        TABLE_PROP,
        RECORDS,
    }

    /// <summary>Returns true after reading the whole document. Throws if it is damaged.</summary>
    public bool LoadString(string fileData) => Load(new StringReader(fileData));

    public bool LoadFile(string fileName) => Load(new StringReader(Files.ReadText(fileName)));

    /// <summary>Returns the index of the field to which a column belongs, or -1.</summary>
    public int FindField(int cellIndex) =>
        schema.FindIndex(field =>
            field.index == cellIndex
            || field.index < cellIndex
                && field.isArray
                && (field.arraySize < 0 || cellIndex - field.index < field.arraySize)
        );

    /// <summary>Splits a vector such as "[1, 2, 3]" into its components.</summary>
    public static List<string> ParseVector(string inValue) => [.. inValue.TrimStart('[').TrimEnd(']').Split(',')];

    /// <summary>Called at the start of a table. Must return 0 for the table to be read.</summary>
    protected virtual int OnTableBegin(string id, List<Field> schema) => 0;

    protected virtual int OnPropertyValue(string key, string value) => 0;

    protected virtual int OnRecordBegin() => 0;

    protected virtual int OnFieldValue(Field field, string value) => 0;

    protected virtual int OnTableEnd() => 0;

    private bool Load(TextReader text)
    {
        schema.Clear();
        mode = ParseMode.NONE;
        tableValid = false;
        using var reader = XmlReader.Create(
            text,
            new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, CloseInput = true }
        );
        var parserStack = new Stack<ParseNode>([new Root(this)]);
        reader.Read();
        while (!reader.EOF)
        {
            if (reader.NodeType == XmlNodeType.Element)
            {
                if (parserStack.Peek().Add(reader) is not { } node)
                {
                    reader.Skip();
                    continue;
                }
                if (reader.IsEmptyElement)
                    node.End();
                else
                    parserStack.Push(node);
            }
            else if (reader.NodeType == XmlNodeType.Text)
            {
                parserStack.Peek().SetData(reader.Value);
            }
            else if (reader.NodeType == XmlNodeType.EndElement)
            {
                parserStack.Pop().End();
            }
            reader.Read();
        }
        schema.Clear();
        return true;
    }

    private void EndCell(Row row, Cell cell)
    {
        if (row.commentFound)
            return;
        if (cell.data.StartsWith(commentMark, StringComparison.Ordinal) && cell.data != propTag)
        {
            row.commentFound = true;
            return;
        }
        var isKeyword = modeMap.TryGetValue(cell.data, out var next) && cell.index == 1;
        switch (mode)
        {
            case ParseMode.NONE when isKeyword:
                mode = next;
                break;
            case ParseMode.FIELD_ID when cell.data.Length > 0:
                schema.Add(new Field { index = cell.index, name = cell.data });
                break;
            case ParseMode.FIELD_TYPE when cell.field >= 0:
                SetType(cell.field, cell.data);
                break;
            case ParseMode.TABLE_ID when cell.index == 2:
                tableValid = OnTableBegin(cell.data, schema) == 0;
                break;
            case ParseMode.TABLE_PROP when tableValid && cell.index == 2 && cell.data.Length > 0:
                row.propKey = cell.data.ToUpperInvariant();
                break;
            case ParseMode.TABLE_PROP when tableValid && cell.index == 3:
                OnPropertyValue(row.propKey, cell.data);
                break;
            case ParseMode.RECORDS when isKeyword && (!tableValid || cell.field < 0):
                if (tableValid)
                    OnTableEnd();
                tableValid = false;
                mode = next;
                break;
            case ParseMode.RECORDS when tableValid && cell.field >= 0:
                row.recValues?.Add(new RecordValue(cell.field, cell.data));
                break;
        }
    }

    private void SetType(int index, string keyword)
    {
        var isArray = keyword.StartsWith('[') && keyword.EndsWith(']');
        if (!typeMap.TryGetValue(isArray ? keyword[1..^1] : keyword, out var type))
            return;
        var field = schema[index];
        field.type = isArray ? type + 1 : type;
        field.isArray = isArray;
        if (isArray)
            field.arraySize = index + 1 < schema.Count ? schema[index + 1].index - field.index : -1;
    }

    private void EndRow(Row row)
    {
        if (mode == ParseMode.RECORDS)
        {
            if (!tableValid || row.recValues is not { Count: > 0 } values)
                return;
            OnRecordBegin();
            foreach (var (field, value) in values)
                OnFieldValue(schema[field], value);
            return;
        }
        if (mode == ParseMode.SCHEMA_ID)
            schema.Clear();
        mode = ParseMode.NONE;
    }

    /// <summary>Field of a record. An array can take up several columns.</summary>
    public class Field
    {
        /// <summary>Column that contains the name.</summary>
        public int index;

        /// <summary>Number of columns of an array; -1 for all columns to the right.</summary>
        public int arraySize = -1;
        public string name = "";
        public DataType type;
        public bool isArray;
    }

    /// <summary>Value of a record's cell, with the index of its field in the schema.</summary>
    public readonly record struct RecordValue(int field, string value);
}
