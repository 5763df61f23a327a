namespace DEZidaz;

/// <summary>Whether the pictures of the rewards are loaded.</summary>
public enum SetRewardStatus
{
    LOADING,
    COMPLETE,
}
