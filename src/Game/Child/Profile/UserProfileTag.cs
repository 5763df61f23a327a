namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Tags in the profile of a user for one group of products.</summary>
[XmlRoot("UPT")]
public class UserProfileTag
{
    [XmlElement("Date")]
    public DateTime CreateDate;

    [XmlElement("PGID")]
    public int ProductGroupID;

    [XmlElement("User")]
    public Guid UserID;

    [XmlElement("ID")]
    public int UserProfileTagID;

    [XmlElement("ProfileTag")]
    public List<ProfileTag>? ProfileTags;
}
