namespace ZVQMiniGames.TraceMode;

/// <summary>How much help the child gets while tracing.</summary>
public enum TraceMode
{
    None,

    /// <summary>An animated finger traces the whole stroke.</summary>
    Beginner,

    /// <summary>Things to collect show the way.</summary>
    Intermediate,

    /// <summary>Only the start of the stroke is shown.</summary>
    Advanced,
}
