namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Area of the picture that opens a web page, measured from the top left corner.</summary>
public class LoadScreenArea
{
    [XmlAttribute]
    public int X;

    [XmlAttribute]
    public int Y;

    [XmlAttribute]
    public int Width;

    [XmlAttribute]
    public int Height;

    [XmlText]
    public string? URL;
}
