namespace DEZidaz;

/// <summary>Reward in the XML format of messages.</summary>
public class Reward
{
    /// <summary>The number of a <see cref="RewardType"/>, or a name for it.</summary>
    public string? Type;
    public int Amount;
    public int? ItemID;
}
