namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The answer to a parent's or guest's login, with the children.</summary>
public class ParentLoginInfo : UserLoginInfo
{
    [XmlElement("LoginStatus")]
    public MembershipUserStatus Status;

    [XmlElement("ChildList")]
    public List<UserLoginInfo>? ChildList;
    public bool? SendActivationReminder;
    public bool? UnAuthorized;

    /// <summary>The family has no room for the device's guest.</summary>
    public bool? GuestStaysOutside;
}
