namespace ZVQMiniGames.TraceMode;

/// <summary>Playback modes of key-frame animations.</summary>
public enum Mode
{
    STOP,
    FORWARD_ONESHOT,
    FORWARD_INFINITE,
    REVERSE_ONESHOT,
    REVERSE_INFINITE,
    PINGPONG,
}
