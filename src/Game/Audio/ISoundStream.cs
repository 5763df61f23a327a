namespace DEZidaz;

/// <summary>Audio stream: a sound that is loaded on demand when it is played.</summary>
public interface ISoundStream
{
    bool pPlaying { get; }

    bool pPaused { get; set; }

    bool pActive { get; }

    /// <summary>Playback position in milliseconds.</summary>
    uint pPosition { get; }

    /// <summary>Length in milliseconds.</summary>
    uint pLength { get; }

    float pVolume { get; set; }

    bool pLoop { get; set; }

    void Stop();
}
