namespace DEZidaz;

/// <summary>Kinds of rank, each with points of its own.</summary>
public static class UserRankType
{
    public const int UserRank = 1;
    public const int SocialRank = 3;
    public const int HoundleighRank = 4;
    public const int PetRank = 8;
    public const int FarmingRank = 9;
    public const int FishingRank = 10;
    public const int QVKRank = 12;
}
