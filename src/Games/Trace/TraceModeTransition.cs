namespace ZVQMiniGames.TraceMode;

/// <summary>Seconds of the celebration after a trace.</summary>
[SceneRecord]
public class TraceModeTransition
{
    public float _RewardAnimDuration = 1;
    public float _LetterFadeDuration = 1.5f;
}
