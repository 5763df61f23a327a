namespace DEZidaz.ParentCenter;

/// <summary>What a parent reads when a change comes back with a status.</summary>
[SceneRecord]
public class ResponseMessage
{
    public MembershipUserStatus _Status;
    public LocaleString _Text = new();
}
