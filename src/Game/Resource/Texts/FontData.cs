namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Font that replaces another one in a certain language.</summary>
public class FontData
{
    [XmlElement("l")]
    public string? Locale;

    [XmlElement("bf")]
    public string? BaseFont;

    [XmlElement("bfs")]
    public int BaseFontSize;

    /// <summary>Path of the font: "kind/archive/font".</summary>
    [XmlElement("lf")]
    public string? LocaleFont;

    [XmlElement("lfs")]
    public int LocaleFontSize;

    [XmlElement("pid")]
    public int ProductID;
}
