/*
 * Checks the path from workbook text to typed tables, and how a table behaves at its limits. Read
 * wraps short row strings in a complete workbook and loads it with TableXMLReader, so the first
 * test covers parser and reader together. The second one works on a Table directly.
 */
namespace Zidaz.Tests;

using DEZidaz.Content.Util;

/// <summary>Tables, and workbooks from which they are read.</summary>
public class TablesTests
{
    /// <summary>
    /// ROWS is replaced by the rows of a test. The "Records" in Styles must be skipped, as must
    /// Column, and the empty Table must not disturb the nesting. The XML declaration has to be the
    /// very first text of the document.
    /// </summary>
    private const string Book = """
        <?xml version="1.0"?>
        <Workbook xmlns="urn:schemas-microsoft-com:office:spreadsheet" xmlns:ss="urn:schemas-microsoft-com:office:spreadsheet">
          <Styles><Style ss:ID="a"><Data>Records</Data></Style></Styles>
          <Worksheet ss:Name="Empty"><Table/></Worksheet>
          <Worksheet ss:Name="Questions"><Table>
            <Column ss:Width="60"/>
            ROWS
          </Table></Worksheet>
        </Workbook>
        """;

    // Cells are separated by "|". Empty cells are left out, so the next one specifies its column.
    private static TableXMLReader Read(params string[] rows)
    {
        var reader = new TableXMLReader();
        // Cell text is inserted without escaping, so it must not contain "<" or "&". The Data
        // inside each Comment would replace the cell's own value if the parser didn't skip it.
        reader.LoadString(
            Book.Replace(
                "ROWS",
                string.Concat(
                    rows.Select(row =>
                        $"<Row>{string.Concat(row.Split('|').Select((cell, i) => cell.Length == 0 ? "" : $"<Cell ss:Index=\"{i + 1}\"><Data ss:Type=\"String\">{cell}</Data><Comment><Data>no</Data></Comment></Cell>"))}</Row>"
                    )
                )
            )
        );
        return reader;
    }

    [Test]
    public void AWorkbookBecomesTables()
    {
        // Field tfTexts starts in column 3 and the next field in column 5, so its array takes up
        // columns 3 and 4. The label in column 1 belongs to no field. A comment in the first cell
        // drops its row, while "//left out" drops only the cells from there on, which leaves
        // tfPlace and tfScore at 0.
        var book = Read(
            "Schema ID",
            "Field ID|tfID|tfTexts||tfPlace|tfScore",
            "Field Type|int|[string]||vector|float",
            "Table ID|tnFirst",
            "//-Prop|version|2",
            "Records",
            "any label|1|one|two|[1, 2.5]|1.5",
            "// nothing here|2",
            "|2|three|//left out|[9,9,9]",
            "EndRecords",
            "Table ID|tnSecond",
            "Records",
            "|7"
        );
        var table = book["tnFirst"]!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                table.ToString(),
                Is.EqualTo("Schema:[tfID:SLONG,tfTexts:STRING_ARRAY,tfPlace:VECTOR3D,tfScore:FLOAT]")
            );
            Assert.That(
                table.Select(record =>
                    $"{record["tfID"]} {string.Join('+', record.GetArray<string>(1)!)} {record["tfPlace"]} {record["tfScore"]}"
                ),
                Is.EqualTo(new[] { "1 one+two <1, 2.5, 0> 1.5", "2 three <0, 0, 0> 0" })
            );
            // The second table reuses the schema, which stays until the next "Schema ID" row. It
            // also shows that records are kept without a closing "EndRecords".
            Assert.That(book["tnSecond"]!.GetValue<int>(0, 0), Is.EqualTo(7));
            Assert.That(book["tnThird"], Is.Null);
        }
        // A cell that isn't a number must stop the load with an exception instead of becoming 0.
        Assert.Throws<FormatException>(() =>
            Read("Field ID|tfID", "Field Type|int", "Table ID|tn", "Records", "|many")
        );
    }

    [Test]
    public void WritingBeyondTheEndMakesRecords()
    {
        var table = new Table();
        var number = table.AddField(7);
        var texts = table.AddArrayField<string>();
        // Writes element 1 of record 2 in an empty table, which has to create records 0 to 2 and
        // element 0 as well. The records in between get the column's default, 7.
        table.SetArrayElementValue(texts, 2, 1, "b");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(table.GetRecordCount(), Is.EqualTo(3));
            Assert.That(table.GetValue<int>(number, 1), Is.EqualTo(7));
            Assert.That(table.GetArraySize(texts, 2), Is.EqualTo(2));
            Assert.That(table.GetArraySize(texts, 3), Is.EqualTo(-1));
            Assert.That(table.GetValue<Table.TypedArray<string>>(texts, 3), Is.Empty);
        }
        var copy = (Table)table.Clone();
        // Appending to the copy must leave the source at 2 elements, so the clone can't share its
        // arrays.
        copy.AddArrayElement(texts, 2, "c");
        using (Assert.EnterMultipleScope())
        {
            Assert.That((table.GetArraySize(texts, 2), copy.GetArraySize(texts, 2)), Is.EqualTo((2, 3)));
            Assert.That(table.SetValue(number, -1, 1), Is.EqualTo(Status.ERROR_OUT_OF_RANGE));
            Assert.That(table.RemoveRecord(3), Is.EqualTo(Status.ERROR_OUT_OF_RANGE));
            Assert.That(table.FindRecord(0, number, 8), Is.EqualTo(-1));
        }
        Assert.Throws<InvalidCastException>(() => table.GetValue<string>(number, 0));
    }
}
