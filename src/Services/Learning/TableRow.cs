namespace Zidaz.Services;

/// <summary>A row of a tab-separated table whose first line names the columns.</summary>
internal sealed class TableRow(string[] columns, string[] cells)
{
    /// <summary>Empty for a cell that was left out.</summary>
    public string this[string column] =>
        Array.IndexOf(columns, column) is >= 0 and var index
            ? index < cells.Length
                ? cells[index]
                : ""
            : throw new ArgumentException($"no column {column}");

    public static TableRow[] Read(string path)
    {
        var lines = File.ReadAllLines(path);
        var columns = lines[0].Split('\t');
        return
        [
            .. lines.Skip(1).Where(line => line.Length > 0).Select(line => new TableRow(columns, line.Split('\t'))),
        ];
    }
}
