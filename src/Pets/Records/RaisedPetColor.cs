namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>A color of a pet's coat; components from 0 to 1.</summary>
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
