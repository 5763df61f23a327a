namespace DEZidaz;

/// <summary>Something that a level waits for.</summary>
public interface ObIStatus
{
    bool pIsReady { get; }
}
