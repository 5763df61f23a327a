namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Gender to which a picture is limited: 1 for boys, 2 for girls.</summary>
public class LSGender
{
    [XmlAttribute("ID")]
    public int ID;
}
