namespace DEZidaz;

/// <summary>Message to the user for a status of the account.</summary>
[SceneRecord]
public class MessageByUserStatus
{
    public MembershipUserStatus _UserStatus;
    public LocaleString _MessageText = new();
}
