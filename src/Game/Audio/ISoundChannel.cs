namespace DEZidaz;

/// <summary>One voice of the game's sound: plays a clip or a queue of clips and tells its event target what happens.</summary>
public interface ISoundChannel
{
    string pName { get; }
    string pPool { get; }
    int pPriority { get; set; }
    float pUseTime { get; }

    /// <summary>Also when paused, or ended but kept.</summary>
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
