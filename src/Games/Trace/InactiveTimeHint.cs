namespace ZVQMiniGames.TraceMode;

/// <summary>Hint for a child that does nothing.</summary>
[SceneRecord]
public class InactiveTimeHint
{
    public TraceHint _HintType;
    public float _TriggerDuration;
    public bool _CancelOnInput;
}
