namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Years, both included.</summary>
public class LSAge
{
    [XmlAttribute("min")]
    public int Min = -1;

    [XmlAttribute("max")]
    public int Max = -1;
}
