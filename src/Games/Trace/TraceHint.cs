namespace ZVQMiniGames.TraceMode;

/// <summary>Hints on the traced line, which can be combined.</summary>
[Flags]
public enum TraceHint
{
    None = 0,
    ShowMarker = 1,
    ShowLetter = 2,
    ShowArrows = 4,
    PulseStartMarker = 8,
    All = 15,
}
