namespace ZVQMiniGames.TraceMode;

/// <summary>How the time of an animation runs.</summary>
public enum Mode
{
    STOP,
    FORWARD_ONESHOT,
    FORWARD_INFINITE,
    REVERSE_ONESHOT,
    REVERSE_INFINITE,
    PINGPONG,
}
