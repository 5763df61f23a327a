namespace DEZidaz;

/// <summary>How a clip is played.</summary>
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
        (_Channel, _Pool, _Priority, _Volume, _Pitch) = (settings._Channel, settings._Pool, settings._Priority, settings._Volume, settings._Pitch);
        (_MinVolume, _MaxVolume, _RolloffFactor) = (settings._MinVolume, settings._MaxVolume, settings._RolloffFactor);
        (_RolloffBegin, _RolloffEnd, _UseRolloffDistance) = (settings._RolloffBegin, settings._RolloffEnd, settings._UseRolloffDistance);
        (_Loop, _ReleaseOnStop, _FollowListener, _EventTarget) = (settings._Loop, settings._ReleaseOnStop, settings._FollowListener, settings._EventTarget);
    }
}
