/*
 * Hands a SetRewardStatus to whoever follows the loading of reward pictures.
 */
namespace DEZidaz;

public delegate void SetRewardCallback(SetRewardStatus inStatus);
