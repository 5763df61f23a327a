namespace DEZidaz;

public class Reward
{
    /// <summary>The number of a <see cref="RewardType"/>, or a name for it.</summary>
    public string? Type;
    public int Amount;
    public int? ItemID;
}
