namespace DEZidaz;

/// <summary>Ids of the types of message.</summary>
public static class MessageInfoType
{
    public const int Billboard = 1;
    public const int Dialog = 2;
    public const int Notification = 3;
    public const int Rank = 4;
    public const int BuddyList = 5;
    public const int Quillet = 6;
    public const int BubblemereCoin = 7;
    public const int PrizeCode = 8;
    public const int Achievement = 9;
    public const int Messaging = 10;
    public const int SocialRank = 11;
    public const int Pawlish = 12;
    public const int Mission = 13;
    public const int ChallengeWon = 14;
    public const int InviteFriend = 15;
    public const int Gifts = 19;
    public const int FriendReward = 20;
    public const int ThreadUpdate = 21;
    public const int Photo = 22;
    public const int GreetingCard = 23;
    public const int ProfileSelection = 24;
    public const int Outfit = 25;
    public const int GroupInvite = 27;
    public const int Group = 28;
    public const int SupersonicAd = 29;
    public const int GroupAchievement = 30;
    public const int GroupNews = 31;
    public const int Promo = 34;
    public const int System = 35;
}
