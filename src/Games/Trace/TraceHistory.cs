namespace ZVQMiniGames.TraceMode;

/// <summary>What was traced on a screen, in order.</summary>
public class TraceHistory
{
    public readonly List<TraceData> _TraceData = [];
}
