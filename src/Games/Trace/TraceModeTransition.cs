namespace ZVQMiniGames.TraceMode;

/// <summary>Times of the celebration after a trace, in seconds.</summary>
[SceneRecord]
public class TraceModeTransition
{
    public float _RewardAnimDuration = 1;
    public float _LetterFadeDuration = 1.5f;
}
