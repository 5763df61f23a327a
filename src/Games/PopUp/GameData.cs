namespace ZVQMiniGames.Popup;

/// <summary>PopUp settings for one grade. Each new round moves up a level.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>Percentage of boxes that bring a right answer.</summary>
    public float _CorrectAnswerDisplayPercentage = 50;
    public LevelData[] _LevelData = [];
}
