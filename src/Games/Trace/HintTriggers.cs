namespace ZVQMiniGames.TraceMode;

/// <summary>Rules for when each hint appears.</summary>
[SceneRecord]
public class HintTriggers
{
    public List<InactiveTimeHint> _InactiveTimeHints = [];
    public List<WrongTraceHint> _WrongTraceHints = [];
}
