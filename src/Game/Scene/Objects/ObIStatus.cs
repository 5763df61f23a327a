namespace DEZidaz;

/// <summary>Implemented by components for which a level waits before it starts.</summary>
public interface ObIStatus
{
    bool pIsReady { get; }
}
