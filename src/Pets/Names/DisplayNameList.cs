namespace DEZidaz.NameSelection;

using System.Xml.Serialization;

[XmlRoot("DisplayNames", Namespace = XmlRecords.ServicesNamespace)]
public class DisplayNameList
{
    [XmlElement("DisplayName")]
    public DisplayName[] Names = [];

    /// <summary>The words that come with the program, one a line: name, its place in a name, its category.</summary>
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
