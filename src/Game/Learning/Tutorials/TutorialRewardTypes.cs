namespace DEZidaz;

/// <summary>Kinds of reward for a tutorial step.</summary>
public enum TutorialRewardTypes
{
    GAME_CURRENCY,
}
