namespace DEZidaz;

/// <summary>A sound that is fetched while it is asked to play.</summary>
public interface ISoundStream
{
    bool pPlaying { get; }

    bool pPaused { get; set; }

    bool pActive { get; }

    /// <summary>Milliseconds.</summary>
    uint pPosition { get; }

    uint pLength { get; }

    float pVolume { get; set; }

    bool pLoop { get; set; }

    void Stop();
}
