namespace DEZidaz;

/// <summary>Playback settings of a sound.</summary>
[SceneRecord]
public class SoundSettings
{
    public string _Channel = "";
    public string _Pool = "";
    public int _Priority;
    public float _Volume = 1;
    public float _Pitch = 1;
    public float _MinVolume;
    public float _MaxVolume = 1;
    public float _RolloffFactor = .1f;
    public float _RolloffBegin;
    public float _RolloffEnd = float.PositiveInfinity;
    public bool _UseRolloffDistance;
    public bool _Loop;
    public bool _ReleaseOnStop = true;
    public bool _FollowListener;
    public SceneObject? _EventTarget;

    public SoundSettings() { }

    public SoundSettings(SoundSettings settings)
    {
        _Channel = settings._Channel;
        _Pool = settings._Pool;
        _Priority = settings._Priority;
        _Volume = settings._Volume;
        _Pitch = settings._Pitch;
        _MinVolume = settings._MinVolume;
        _MaxVolume = settings._MaxVolume;
        _RolloffFactor = settings._RolloffFactor;
        _RolloffBegin = settings._RolloffBegin;
        _RolloffEnd = settings._RolloffEnd;
        _UseRolloffDistance = settings._UseRolloffDistance;
        _Loop = settings._Loop;
        _ReleaseOnStop = settings._ReleaseOnStop;
        _FollowListener = settings._FollowListener;
        _EventTarget = settings._EventTarget;
    }
}
