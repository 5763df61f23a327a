namespace ZVQMiniGames.TraceMode;

/// <summary>How much help the child has.</summary>
public enum TraceMode
{
    None,

    /// <summary>A finger shows the whole stroke.</summary>
    Beginner,

    /// <summary>Things to collect show the way.</summary>
    Intermediate,

    /// <summary>Only the beginning is shown.</summary>
    Advanced,
}
