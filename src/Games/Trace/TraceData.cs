namespace ZVQMiniGames.TraceMode;

/// <summary>How far one letter or shape has come.</summary>
public class TraceData
{
    /// <summary>Complete traces.</summary>
    public int _Count;
    public readonly List<TraceMode> _Last3ModesPlayed = [];

    /// <summary>The number of the highest mode that was completed.</summary>
    public int _NumTraceModesCompleted;
}
