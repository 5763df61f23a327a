namespace DEZidaz.Content.Util;

using System.Xml.Linq;

/// <summary>
/// Reads the tables of a workbook in the spreadsheets' XML form. The first cell of a row may hold a keyword: "Field ID" and "Field Type"
/// describe the columns, "Table ID" names a table, between "Records" and "EndRecords" stand its rows. "//" begins a comment.
/// </summary>
public class TableXMLReader
{
    private static readonly Dictionary<string, Type> Kinds = new()
    {
        ["int"] = typeof(int),
        ["uint"] = typeof(int),
        ["float"] = typeof(float),
        ["string"] = typeof(string),
        ["idstring"] = typeof(string),
        ["key"] = typeof(string),
    };

    private readonly List<(string Name, Table Table)> mTableList = [];
    private readonly Dictionary<int, (string Name, Type? Kind)> mSchema = [];
    private bool mReadsRecords;

    /// <summary>The first of a name; null for an unknown one.</summary>
    public Table? this[string tableName] => mTableList.Find(entry => entry.Name == tableName).Table;

    /// <summary>False for a text that is no workbook; what was read until then stays.</summary>
    public bool LoadString(string fileData)
    {
        try
        {
            mSchema.Clear();
            mReadsRecords = false;
            foreach (var row in XDocument.Parse(fileData).Descendants().Where(element => element.Name.LocalName == "Row")) ReadRow(CellsOf(row));
            return true;
        }
        catch (Exception e) when (e is System.Xml.XmlException or FormatException or OverflowException)
        {
            Log.Error("A workbook can't be read: " + e.Message);
            return false;
        }
    }

    private static Dictionary<int, string> CellsOf(XElement row)
    {
        var cells = new Dictionary<int, string>();
        var column = 0;
        foreach (var cell in row.Elements().Where(element => element.Name.LocalName == "Cell"))
        {
            var index = cell.Attributes().FirstOrDefault(attribute => attribute.Name.LocalName == "Index");
            column = index != null ? int.Parse(index.Value, System.Globalization.CultureInfo.InvariantCulture) : column + 1;
            if (cell.IsEmpty) continue;
            var text = cell.Elements().FirstOrDefault(element => element.Name.LocalName == "Data")?.Value ?? "";
            if (text.StartsWith("//", StringComparison.Ordinal) && text != "//-Prop") break;
            cells[column] = text;
        }
        return cells;
    }

    private void ReadRow(Dictionary<int, string> cells)
    {
        switch (cells.GetValueOrDefault(1))
        {
            case "Schema ID":
                mSchema.Clear();
                break;
            case "Field ID":
                foreach (var (column, text) in cells)
                    if (column > 1 && text.Length > 0) mSchema[column] = (text, null);
                break;
            case "Field Type":
                foreach (var (column, text) in cells)
                    if (mSchema.TryGetValue(column, out var field)) mSchema[column] = field with { Kind = Kinds.GetValueOrDefault(text) };
                break;
            case "Table ID":
                mReadsRecords = false;
                if (cells.TryGetValue(2, out var name)) Begin(name);
                break;
            case "Records":
                mReadsRecords = mTableList.Count > 0;
                break;
            case "EndRecords":
                mReadsRecords = false;
                break;
            default:
                if (mReadsRecords) ReadRecord(cells);
                break;
        }
    }

    private void Begin(string name)
    {
        var table = new Table();
        foreach (var (_, field) in mSchema.OrderBy(entry => entry.Key))
        {
            if (field.Kind != null) table.AddField(field.Name, field.Kind);
            else Log.Error($"The field {field.Name} of the table {name} has no known type");
        }
        mTableList.Add((name, table));
    }

    private void ReadRecord(Dictionary<int, string> cells)
    {
        var table = mTableList[^1].Table;
        var hasRecord = false;
        foreach (var (column, text) in cells)
        {
            if (!mSchema.TryGetValue(column, out var field) || table.GetFieldIndex(field.Name) is var index && index < 0) continue;
            if (!hasRecord) table.AddRecord();
            hasRecord = true;
            table.SetText(index, text);
        }
    }
}
