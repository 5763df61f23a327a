namespace ZVQMiniGames.TraceMode;

/// <summary>When which help comes.</summary>
[SceneRecord]
public class HintTriggers
{
    public List<InactiveTimeHint> _InactiveTimeHints = [];
    public List<WrongTraceHint> _WrongTraceHints = [];
}
