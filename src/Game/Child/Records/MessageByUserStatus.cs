namespace DEZidaz;

/// <summary>What the player is told.</summary>
[SceneRecord]
public class MessageByUserStatus
{
    public MembershipUserStatus _UserStatus;
    public LocaleString _MessageText = new();
}
