namespace ZVQMiniGames.TraceMode;

/// <summary>A stroke: its points in order.</summary>
public class TraceLetterStep
{
    public readonly List<UiTraceLetterMarker> _Items = [];
}
