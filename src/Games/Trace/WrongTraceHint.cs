namespace ZVQMiniGames.TraceMode;

/// <summary>Hint that appears after a number of wrong traces.</summary>
[SceneRecord]
public class WrongTraceHint
{
    public TraceHint _HintType;
    public int _NumWrongTraces;
    public bool _CancelOnCorrectTrace;
}
