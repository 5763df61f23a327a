namespace DEZidaz;

/// <summary>Plays clips in turn, at random or all in sequence. Stores the last play, so that its owner can detect the end.</summary>
[SceneRecord]
public class AudioSequencer
{
    public enum Mode
    {
        ROTATE,
        RANDOM,
        All,
    }

    public Mode _Mode;
    public SoundClip[] _Clips = [];
    public string _PoolName = "";
    public int _Priority;
    public bool _Force = true;

    private int mIndex = -1;

    public ISoundChannel? pSoundChannel { get; set; }

    public SoundClip? pClip { get; set; }

    /// <summary>Plays the next sound. The message object receives "OnSnEvent".</summary>
    public ISoundChannel? Play(SceneObject? messageObject)
    {
        if (_Clips.Length == 0)
            return pSoundChannel = null;
        if (_Mode == Mode.All)
        {
            pClip = _Clips[^1];
            return pSoundChannel = SoundChannel.Play(_Clips, _PoolName, _Priority, _Force, messageObject);
        }
        pClip = _Mode == Mode.ROTATE ? GetNextClip() : _Clips[Chance.Range(0, _Clips.Length)];
        return pSoundChannel = SoundChannel.Play(pClip, _PoolName, _Priority, _Force, messageObject);
    }

    public SoundClip? GetNextClip()
    {
        if (_Clips.Length == 0)
        {
            Log.Error("No AudioClips provided.");
            return null;
        }
        mIndex = (mIndex + 1) % _Clips.Length;
        return _Clips[mIndex];
    }

    /// <summary>True if the event marks the end of the last play.</summary>
    public bool CheckForCompletion(SoundEvent soundEvent) =>
        _Mode != Mode.All
            ? soundEvent.mType is SoundEventType.STOP or SoundEventType.END
                && SoundChannel.ClipCompare(soundEvent.mClip, pClip)
            : soundEvent.mType == SoundEventType.END_QUEUE
                && SoundChannel.ClipCompare(soundEvent.mClip, _Clips.LastOrDefault())
                || soundEvent.mType == SoundEventType.STOP
                    && Array.Exists(_Clips, clip => SoundChannel.ClipCompare(soundEvent.mClip, clip));
}
