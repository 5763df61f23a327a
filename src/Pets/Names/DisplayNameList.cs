namespace DEZidaz.NameSelection;

using System.Xml.Serialization;

/// <summary>The service's list of words for names.</summary>
[XmlRoot("DisplayNames", Namespace = XmlRecords.ServicesNamespace)]
public class DisplayNameList
{
    [XmlElement("DisplayName")]
    public DisplayName[] Names = [];

    /// <summary>
    /// Parses the built-in word table: tab-separated lines of word, position in a name and category, below a header.
    /// </summary>
    public static DisplayNameList Read(string inTable, int? inCategory = null) =>
        new()
        {
            Names =
            [
                .. from row in inTable
                    .Split('\n')
                    .Skip(1)
                    .Select((line, index) => (Cells: line.TrimEnd('\r').Split('\t'), Id: index + 1))
                where row.Cells.Length >= 3 && (inCategory == null || row.Cells[2] == $"{inCategory}")
                select new DisplayName
                {
                    DisplayNameID = row.Id,
                    Name = row.Cells[0],
                    Ordinal = int.Parse(row.Cells[1], System.Globalization.CultureInfo.InvariantCulture),
                },
            ],
        };
}
