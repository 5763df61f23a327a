namespace DEZidaz;

using System.Collections;
using System.Globalization;
using System.Text;
using System.Xml;

/// <summary>
/// Thread-safe XML serializer for records: classes with public fields and properties, mapped by the attributes of System.Xml.Serialization.
/// Unlike the framework's own serializer, it doesn't compile code for each type, which makes the game start faster.
/// </summary>
public static class XmlRecords
{
    /// <summary>XML namespace of some records of the web services.</summary>
    public const string ServicesNamespace = "http://api.zidaz.home/";

    /// <summary>Placeholder namespace that a single list of the web services has.</summary>
    public const string PlaceholderNamespace = "http://tempuri.org/";

    private const string Instance = "http://www.w3.org/2001/XMLSchema-instance";
    private const string Schema = "http://www.w3.org/2001/XMLSchema";

    private static readonly XmlWriterSettings Layout = new()
    {
        Indent = true,
        IndentChars = "  ",
        NewLineChars = "\n",
    };
    private static readonly XmlReaderSettings Safe = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
        IgnoreComments = true,
        IgnoreProcessingInstructions = true,
        IgnoreWhitespace = false,
    };

    /// <param name="type">Type whose mapping is used: that of the record, or a base type that knows it.</param>
    /// <param name="encoding">Encoding named in the XML declaration. Has no other effect.</param>
    public static string Write(object record, Type type, string encoding, bool namespaces = true)
    {
        using var text = new NamedEncodingWriter(encoding);
        using (var writer = XmlWriter.Create(text, Layout))
        {
            var shape = RecordShape.Of(type);
            writer.WriteStartDocument();
            writer.WriteStartElement(shape.RootName, shape.RootNamespace);
            if (namespaces)
            {
                writer.WriteAttributeString("xmlns", "xsi", null, Instance);
                writer.WriteAttributeString("xmlns", "xsd", null, Schema);
            }
            WriteContent(writer, record, type, shape.RootNamespace);
            writer.WriteEndElement();
        }
        return text.ToString();
    }

    /// <summary>Throws an <see cref="InvalidDataException"/> if the text is invalid or has an unexpected root element.</summary>
    /// <param name="isSpoilt">True if the text may be corrupted: invalid numbers, dates and similar values are then skipped.</param>
    public static object? Read(string text, Type type, bool isSpoilt = false)
    {
        using var reader = XmlReader.Create(new StringReader(text), Safe);
        var shape = RecordShape.Of(type);
        try
        {
            reader.MoveToContent();
            if (reader.LocalName == shape.RootName && reader.NamespaceURI == shape.RootNamespace)
                return ReadContent(reader, type, shape.RootNamespace, isSpoilt);
        }
        catch (Exception e)
        {
            // The inner message may quote sensitive text, such as a token, so only the position is reported.
            var (line, column) = e is XmlException broken
                ? (broken.LineNumber, broken.LinePosition)
                : (((IXmlLineInfo)reader).LineNumber, ((IXmlLineInfo)reader).LinePosition);
            throw new InvalidDataException($"There is an error in line {line}, column {column}.", e);
        }
        throw new InvalidDataException($"The document is a {reader.LocalName}, not a {shape.RootName}.");
    }

    private static void WriteContent(XmlWriter writer, object value, Type type, string space)
    {
        if (RecordShape.IsSimple(type))
        {
            if (ToText(value) is { Length: > 0 } text)
                writer.WriteString(text);
            return;
        }
        if (RecordShape.ItemOf(type) is { } item)
        {
            foreach (var entry in (IEnumerable)value)
                WriteElement(writer, RecordShape.EntryName(item), entry, item, space, keepEmpty: true);
            return;
        }
        var own = value.GetType();
        if (own != type)
        {
            if (!RecordShape.Of(type).Knows(own))
                throw new InvalidOperationException($"{type.Name} doesn't know {own.Name} as one of its kinds.");
            writer.WriteAttributeString("xsi", "type", Instance, RecordShape.EntryName(own));
        }
        var members = RecordShape.Of(own).Members;
        foreach (var member in members)
            if (member.IsAttribute && member.Get(value) is { } attribute)
                writer.WriteAttributeString(member.Name, ToText(attribute));
        foreach (var member in members)
            if (!member.IsAttribute)
                WriteMember(writer, member, member.Get(value), space);
    }

    private static void WriteMember(XmlWriter writer, RecordMember member, object? value, string space)
    {
        space = member.Namespace ?? space;
        if (member.IsText)
        {
            if (value is not null)
                writer.WriteString(ToText(value));
        }
        else if (member.Item == null)
        {
            WriteElement(writer, member.Name, value, member.Type, space, keepEmpty: false);
        }
        else if (value is not null)
        {
            if (!member.IsRepeated)
                writer.WriteStartElement(member.Name, space);
            foreach (var entry in (IEnumerable)value)
                WriteElement(writer, member.ItemName!, entry, member.Item, space, keepEmpty: !member.IsRepeated);
            if (!member.IsRepeated)
                writer.WriteEndElement();
        }
    }

    private static void WriteElement(
        XmlWriter writer,
        string name,
        object? value,
        Type type,
        string space,
        bool keepEmpty
    )
    {
        if (value is null && !keepEmpty && Nullable.GetUnderlyingType(type) == null)
            return;
        writer.WriteStartElement(name, space);
        if (value is null)
            writer.WriteAttributeString("xsi", "nil", Instance, "true");
        else
            WriteContent(writer, value, Nullable.GetUnderlyingType(type) ?? type, space);
        writer.WriteEndElement();
    }

    private static object? ReadContent(XmlReader reader, Type type, string space, bool isSpoilt)
    {
        if (reader.GetAttribute("nil", Instance) is "true" or "1")
        {
            reader.Skip();
            return null;
        }
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (RecordShape.IsSimple(type))
            return Parse(ReadText(reader), type);
        if (RecordShape.ItemOf(type) is { } item)
            return RecordShape.MakeList(type, ReadEntries(reader, item, RecordShape.EntryName(item), space, isSpoilt));

        var shape = RecordShape.Of(type);
        if (reader.GetAttribute("type", Instance) is { } kind && shape.FindKind(kind) is { } derived)
            shape = RecordShape.Of(derived);
        var record = shape.Create();
        var repeated = new Dictionary<RecordMember, List<object?>>();
        foreach (var member in shape.Members)
        {
            if (member.IsAttribute && reader.GetAttribute(member.Name) is { } text)
                member.Set(record, Parse(text, Nullable.GetUnderlyingType(member.Type) ?? member.Type));
            if (member.IsRepeated)
                repeated[member] = [];
        }
        if (shape.TextMember is { } content)
        {
            if (ReadText(reader) is { Length: > 0 } text)
                content.Set(record, Parse(text, content.Type));
            return record;
        }
        ReadChildren(reader, () =>
        {
            var member = shape.FindElement(reader.LocalName);
            if (member == null || reader.NamespaceURI != (member.Namespace ?? space))
                return false;
            var inner = member.Namespace ?? space;
            if (member.IsRepeated)
                repeated[member].Add(ReadContent(reader, member.Item!, inner, isSpoilt));
            else if (member.Item != null)
                member.Set(
                    record,
                    reader.GetAttribute("nil", Instance) == "true"
                        ? SkipNil(reader)
                        : RecordShape.MakeList(
                            member.Type,
                            ReadEntries(reader, member.Item, member.ItemName!, inner, isSpoilt)
                        )
                );
            else
                ReadMember(reader, member, record, inner, isSpoilt);
            return true;
        });
        foreach (var (member, entries) in repeated)
            if (entries.Count > 0 || !member.Type.IsArray)
                member.Set(record, RecordShape.MakeList(member.Type, entries));
        return record;
    }

    private static void ReadMember(XmlReader reader, RecordMember member, object record, string space, bool isSpoilt)
    {
        try
        {
            member.Set(record, ReadContent(reader, member.Type, space, isSpoilt));
        }
        catch (Exception e) when (isSpoilt && e is not XmlException) { }
    }

    private static object? SkipNil(XmlReader reader)
    {
        reader.Skip();
        return null;
    }

    private static List<object?> ReadEntries(XmlReader reader, Type item, string name, string space, bool isSpoilt)
    {
        var entries = new List<object?>();
        ReadChildren(reader, () =>
        {
            if (reader.LocalName != name || reader.NamespaceURI != space)
                return false;
            entries.Add(ReadContent(reader, item, space, isSpoilt));
            return true;
        });
        return entries;
    }

    /// <summary>Passes each child element to a callback, and skips those that it doesn't accept.</summary>
    private static void ReadChildren(XmlReader reader, Func<bool> take)
    {
        if (reader.IsEmptyElement)
        {
            reader.Read();
            return;
        }
        reader.Read();
        while (reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType != XmlNodeType.Element)
                reader.Read();
            else if (!take())
                reader.Skip();
        }
        reader.Read();
    }

    private static string ReadText(XmlReader reader)
    {
        if (!reader.IsEmptyElement)
            return reader.ReadElementContentAsString();
        reader.Read();
        return "";
    }

    // An unpaired surrogate or a control character would make the whole record unreadable.
    private static string Clean(string text)
    {
        var isClean = true;
        for (var i = 0; i < text.Length && isClean; i++)
            isClean =
                XmlConvert.IsXmlChar(text[i])
                || i + 1 < text.Length && XmlConvert.IsXmlSurrogatePair(text[i + 1], text[i]) && ++i > 0;
        return isClean
            ? text
            : string.Concat(
                text.EnumerateRunes()
                    .Select(rune =>
                        rune.Utf16SequenceLength == 2 || XmlConvert.IsXmlChar((char)rune.Value)
                            ? rune.ToString()
                            : "\uFFFD"
                    )
            );
    }

    private static string ToText(object value) =>
        value switch
        {
            string text => Clean(text),
            bool flag => flag ? "true" : "false",
            float number => Number(number, "G7", "G9"),
            double number => Number(number, "G15", "G17"),
            DateTime time => XmlConvert.ToString(time, XmlDateTimeSerializationMode.RoundtripKind),
            Guid guid => guid.ToString("D"),
            byte[] bytes => Convert.ToBase64String(bytes),
            char character => ((int)character).ToString(CultureInfo.InvariantCulture),
            Enum entry => RecordShape.EnumName(entry),
            IFormattable other => other.ToString(null, CultureInfo.InvariantCulture),
            _ => value.ToString() ?? "",
        };

    /// <summary>Uses the short format if that can be parsed back to the same number.</summary>
    private static string Number<T>(T value, string brief, string exact)
        where T : IFloatingPointIeee754<T>
    {
        if (T.IsNaN(value))
            return "NaN";
        if (T.IsInfinity(value))
            return T.IsPositive(value) ? "INF" : "-INF";
        var text = value.ToString(brief, CultureInfo.InvariantCulture);
        return T.Parse(text, CultureInfo.InvariantCulture) == value
            ? text
            : value.ToString(exact, CultureInfo.InvariantCulture);
    }

    private static object Parse(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(byte[]))
            return Convert.FromBase64String(text);
        text = text.Trim();
        if (type.IsEnum)
            return RecordShape.ParseEnum(type, text);
        if (type == typeof(bool))
            return XmlConvert.ToBoolean(text);
        if (type == typeof(float))
            return XmlConvert.ToSingle(text);
        if (type == typeof(double))
            return XmlConvert.ToDouble(text);
        if (type == typeof(DateTime))
            return XmlConvert.ToDateTime(text, XmlDateTimeSerializationMode.RoundtripKind);
        if (type == typeof(Guid))
            return Guid.Parse(text);
        if (type == typeof(char))
            return (char)XmlConvert.ToInt32(text);
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    /// <summary>String writer with a given encoding, which then appears in the XML declaration.</summary>
    private sealed class NamedEncodingWriter(string name) : StringWriter(CultureInfo.InvariantCulture)
    {
        public override Encoding Encoding { get; } = name == "utf-8" ? new UTF8Encoding(false) : Encoding.Unicode;
    }
}
