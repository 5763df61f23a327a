namespace DEZidaz;

/// <summary>The kinds of messages that the home server sends.</summary>
public static class MessageInfoType
{
    public const int Achievement = 9;
    public const int GroupAchievement = 30;
    public const int Promo = 34;
    public const int System = 35;
}
