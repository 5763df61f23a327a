namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The font that replaces another in a language.</summary>
public class FontData
{
    [XmlElement("l")]
    public string? Locale;

    [XmlElement("bf")]
    public string? BaseFont;

    [XmlElement("bfs")]
    public int BaseFontSize;

    /// <summary>"kind/archive/font".</summary>
    [XmlElement("lf")]
    public string? LocaleFont;

    [XmlElement("lfs")]
    public int LocaleFontSize;

    [XmlElement("pid")]
    public int ProductID;
}
