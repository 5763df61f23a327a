namespace DEZidaz;

/// <summary>Topics of messages within a type. They are case-sensitive.</summary>
public static class MessageInfoSubType
{
    public const string Pet = "pet";
    public const string AvatarPart = "avatarPart";
    public const string Coins = "coins";
    public const string VCash = "Cash";
    public const string Ride = "ride";
    public const string Inviter = "Inviter";
    public const string RegisteredFriend = "RegisteredFriend";
    public const string Ribbon = "Ribbon";
    public const string Star = "Star";
    public const string Trophy = "Trophy";
    public const string Medal = "Medal";
    public const string Mission = "Mission";
    public const string TrophyItem = "TrophyItem";
    public const string MedalItem = "MedalItem";
    public const string Challenge = "Challenge";
    public const string ThankYou = "ThankYou";
    public const string Social = "Social";
    public const string GroupKicked = "Kicked";
    public const string GroupDemoted = "Demoted";
    public const string GroupPromotedToElder = "PromotedToElder";
    public const string GroupPromotedToLeader = "PromotedToLeader";
    public const string GroupJoinApproved = "Approved";
    public const string SocialBox = "SocialBox";
    public const string DEZAchievement = "DEZAchievement";
}
