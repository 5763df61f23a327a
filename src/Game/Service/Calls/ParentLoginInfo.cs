namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The answer to a parent's or guest's login, with the children.</summary>
public class ParentLoginInfo : UserLoginInfo
{
    [XmlElement("LoginStatus")] public MembershipUserStatus Status;
    [XmlElement("ChildList")] public List<UserLoginInfo>? ChildList;
    public bool? SendActivationReminder;
    public bool? UnAuthorized;
}
