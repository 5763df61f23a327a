namespace DEZidaz.Content.Util;

using System.Globalization;
using System.Xml;

/// <summary>Parser nodes for the open elements of a workbook.</summary>
public partial class TableXML
{
    public abstract class ParseNode(TableXML parser)
    {
        public TableXML GetParser() => parser;

        /// <summary>Returns the node for a child element, or null to skip it with all its contents.</summary>
        public virtual ParseNode? Add(XmlReader reader) => null;

        public virtual void SetData(string text) { }

        public virtual void End() { }

        /// <summary>Returns the index that an element specifies, or 0 if it follows the previous one.</summary>
        protected static int IndexOf(XmlReader reader) =>
            reader.GetAttribute("ss:Index") is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : 0;
    }

    public class Root(TableXML parser) : ParseNode(parser)
    {
        public override ParseNode? Add(XmlReader reader) =>
            reader.Name == "Workbook" ? new Workbook(GetParser()) : null;
    }

    public class Workbook(TableXML parser) : ParseNode(parser)
    {
        public override ParseNode? Add(XmlReader reader) =>
            reader.Name == "Worksheet" ? new Worksheet(GetParser()) : null;
    }

    public class Worksheet(TableXML parser) : ParseNode(parser)
    {
        public override ParseNode? Add(XmlReader reader) => reader.Name == "Table" ? new Table(GetParser()) : null;
    }

    public class Table(TableXML parser) : ParseNode(parser)
    {
        public override ParseNode? Add(XmlReader reader)
        {
            if (reader.Name != "Row")
                return null;
            // Rows are read in sequence whatever their index is, but an invalid index is an error.
            _ = IndexOf(reader);
            return reader.IsEmptyElement ? null : new Row(GetParser());
        }
    }

    public class Row(TableXML parser) : ParseNode(parser)
    {
        /// <summary>Column of the last cell.</summary>
        public int cellIndex;
        public string propKey = "";
        public bool commentFound;

        /// <summary>Values of a record; null in rows that aren't records.</summary>
        public List<RecordValue>? recValues = parser.mode == ParseMode.RECORDS && parser.tableValid ? [] : null;

        public override ParseNode? Add(XmlReader reader)
        {
            if (reader.Name != "Cell")
                return null;
            cellIndex = IndexOf(reader) is > 0 and var index ? index : cellIndex + 1;
            return reader.IsEmptyElement ? null : new Cell(this);
        }

        public override void End() => GetParser().EndRow(this);
    }

    public class Cell(Row row) : ParseNode(row.GetParser())
    {
        public int index = row.cellIndex;

        /// <summary>Index of the field to which the column belongs, or -1.</summary>
        public int field = row.GetParser().FindField(row.cellIndex);
        public string data = "";

        public override ParseNode? Add(XmlReader reader) => reader.Name == "Data" ? new Data(this) : null;

        public override void End() => GetParser().EndCell(row, this);
    }

    public class Data(Cell cell) : ParseNode(cell.GetParser())
    {
        public override void SetData(string text) => cell.data = text;
    }
}
