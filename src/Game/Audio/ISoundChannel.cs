namespace DEZidaz;

/// <summary>Audio channel: plays a clip or a queue of clips, and sends events to its target.</summary>
public interface ISoundChannel
{
    string pName { get; }
    string pPool { get; }
    int pPriority { get; set; }
    float pUseTime { get; }

    /// <summary>True while the channel belongs to somebody, even if the sound is paused or has ended.</summary>
    bool pInUse { get; }
    bool pIsStreaming { get; }
    bool pIsPlaying { get; }
    string? pClipName { get; }
    SoundClip? pClip { get; set; }
    SoundSource? pAudioSource { get; }
    ISoundStream? pAudioStream { get; }
    SceneObject pSceneObject { get; }
    Transform pTransform { get; }
    float pVolume { get; set; }
    bool pLoop { get; set; }
    float pRolloffBegin { get; set; }
    float pRolloffEnd { get; set; }
    bool pUseRolloffDistance { get; set; }
    bool pReleaseOnStop { get; set; }
    bool pFollowListener { get; set; }
    SceneObject? pEventTarget { get; set; }
    SoundEventType pLastEvent { get; }
    SoundTriggerList? pTriggers { get; set; }
    bool pLoopQueue { get; set; }
    SoundClip?[]? pClipQueue { get; set; }
    SoundTriggerList?[]? pTriggerQueue { get; set; }
    SoundSettings? pDefaultSettings { get; set; }
    bool Acquire();
    bool Release();
    void ApplySettings(SoundSettings inSettings);
    void Play();
    void Play(SoundSettings inSettings);
    void Pause();
    void Stop();
    void Mute(bool mute);
    void Kill();
    void Tick();
    void LoadTriggers(string inURL);
}
