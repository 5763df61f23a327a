namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Translated text, as the locale service returns it.</summary>
public class StringData
{
    /// <summary>The low 32 bits are the ID of the text.</summary>
    [XmlElement("rid")]
    public long ResID;

    [XmlElement("s")]
    public string? LocaleString;

    [XmlElement("l")]
    public string? Locale;

    [XmlElement("f")]
    public string? FontName;

    [XmlElement("cid")]
    public int CategoryID;

    [XmlElement("pid")]
    public int ProductID;
}
