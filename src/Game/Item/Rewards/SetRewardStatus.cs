namespace DEZidaz;

public enum SetRewardStatus
{
    LOADING,
    COMPLETE,
}
