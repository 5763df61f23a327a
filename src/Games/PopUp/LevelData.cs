namespace ZVQMiniGames.Popup;

/// <summary>PopUp settings for one level.</summary>
[SceneRecord]
public class LevelData
{
    /// <summary>Range of time that an answer stays up, in milliseconds.</summary>
    public float _MinAnswerHideTime = 4000;
    public float _MaxAnswerHideTime = 6000;

    /// <summary>Wrong taps that lose the game, counted for each question; 0 if it can't be lost.</summary>
    public int _NumLife;
}
