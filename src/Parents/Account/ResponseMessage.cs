namespace DEZidaz.ParentCenter;

/// <summary>Message for a status with which the server answers a change to the account.</summary>
[SceneRecord]
public class ResponseMessage
{
    public MembershipUserStatus _Status;
    public LocaleString _Text = new();
}
