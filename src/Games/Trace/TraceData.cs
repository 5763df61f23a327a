namespace ZVQMiniGames.TraceMode;

/// <summary>Progress in tracing one letter or shape.</summary>
public class TraceData
{
    /// <summary>Number of complete traces.</summary>
    public int _Count;
    public readonly List<TraceMode> _Last3ModesPlayed = [];

    /// <summary>The number of the highest mode that was completed.</summary>
    public int _NumTraceModesCompleted;
}
