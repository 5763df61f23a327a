namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Response to the login of a parent or guest, with the children of the family.</summary>
public class ParentLoginInfo : UserLoginInfo
{
    [XmlElement("LoginStatus")]
    public MembershipUserStatus Status;

    [XmlElement("ChildList")]
    public List<UserLoginInfo>? ChildList;
    public bool? SendActivationReminder;
    public bool? UnAuthorized;

    /// <summary>True if the family has no room for the device's guest child.</summary>
    public bool? GuestStaysOutside;
}
