namespace DEZidaz;

using System.Xml.Serialization;

public class LSGender
{
    [XmlAttribute("ID")]
    public int ID;
}
