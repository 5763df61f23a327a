namespace ZVQMiniGames.Popup;

/// <summary>One grade's levels: each new round leads to the next.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>How many of a hundred boxes come with a right answer.</summary>
    public float _CorrectAnswerDisplayPercentage = 50;
    public LevelData[] _LevelData = [];
}
