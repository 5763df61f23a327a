namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Group to which a user belongs, with the user's role in it.</summary>
[XmlRoot("UPGD")]
public class UserProfileGroupData
{
    public string? GroupID;
    public int? RoleID;
}
