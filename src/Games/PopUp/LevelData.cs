namespace ZVQMiniGames.Popup;

[SceneRecord]
public class LevelData
{
    /// <summary>Milliseconds that a box stays up.</summary>
    public float _MinAnswerHideTime = 4000;
    public float _MaxAnswerHideTime = 6000;

    /// <summary>Wrong taps that end the game, counted anew for each question; 0 for a game that can't be lost.</summary>
    public int _NumLife;
}
