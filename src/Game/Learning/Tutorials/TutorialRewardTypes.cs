namespace DEZidaz;

public enum TutorialRewardTypes
{
    GAME_CURRENCY,
}
