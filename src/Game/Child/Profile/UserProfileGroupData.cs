namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("UPGD")]
public class UserProfileGroupData
{
    public string? GroupID;
    public int? RoleID;
}
