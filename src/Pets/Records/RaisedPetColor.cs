namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>One colour of a pet's coat; the parts count from 0 to 1.</summary>
[XmlRoot("RPC")]
public class RaisedPetColor
{
    [XmlElement("o")]
    public int Order;

    [XmlElement("r")]
    public float Red;

    [XmlElement("g")]
    public float Green;

    [XmlElement("b")]
    public float Blue;
}
