namespace DEZidaz;

/// <summary>Types of rewards, as numbered by the server.</summary>
public static class RewardType
{
    public const int Points = 1;
    public const int Coins = 2;
    public const int SocialPoints = 3;
    public const int PetPoints = 4;

    /// <summary>Gems.</summary>
    public const int VCash = 5;
    public const int Item = 6;
    public const int Trophies = 11;
}
