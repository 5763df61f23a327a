namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Range of ages in years, including both limits.</summary>
public class LSAge
{
    [XmlAttribute("min")]
    public int Min = -1;

    [XmlAttribute("max")]
    public int Max = -1;
}
