namespace DEZidaz;

using System.Xml.Serialization;

public class StringData
{
    /// <summary>Its low 32 bits are the text's id.</summary>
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
