namespace ZVQMiniGames.TraceMode;

/// <summary>Help for a child that left the line so often.</summary>
[SceneRecord]
public class WrongTraceHint
{
    public TraceHint _HintType;
    public int _NumWrongTraces;
    public bool _CancelOnCorrectTrace;
}
